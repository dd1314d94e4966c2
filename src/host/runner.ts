import { watch } from 'vue'
import { addControls, device } from './device'
import { metresBetween, type Point } from './geometry'
import './location'
import { calculateLineDistance } from './smoothing'

// Whoever carries the simulated phone: round after round through the streets, or on the spot.

const gaits = {
  walk: { metresASecond: 1.4, stepsAMinute: 112 },
  jog: { metresASecond: 2.6, stepsAMinute: 164 },
  run: { metresASecond: 3.7, stepsAMinute: 180 },
  ride: { metresASecond: 6, stepsAMinute: 0 },
  treadmill: { metresASecond: 0, stepsAMinute: 176 },
}

declare module './device' {
  interface Device {
    /** How the phone is carried along. It moves `position` and adds to `steps`. */
    gait: 'still' | keyof typeof gaits
    /** Where the round began, and the metres since. */
    roundFrom: Point | null
    travelled: number
    /** Today's steps. */
    steps: number
    /** Metres above the sea. */
    altitude: number
  }
}

addControls({ gait: 'still', roundFrom: null, travelled: 0, steps: 5962, altitude: 12 })

const roundMetres = 3000

/** Answers how to move the phone on by some metres. */
async function takeToTheStreets() {
  const { along, routeFrom } = await import('./map/routes')
  function roundAt(start: Point) {
    // Of some rounds, the one that doesn't begin by turning back.
    const lead = (route: Point[]) => metresBetween(start, along(route)(150))
    const [route] = [0, 1, 2, 3, 4, 5]
      .map((seed) => routeFrom(start, roundMetres, seed))
      .sort((one, other) => lead(other) - lead(one))
    const [placeAt, length] = [along(route), calculateLineDistance(route)]
    return (metres: number) => placeAt(metres % length)
  }
  let round = device.roundFrom && roundAt(device.roundFrom)

  return (metres: number) => {
    // A phone that was taken elsewhere begins a round there.
    if (!round || metresBetween(round(device.travelled), device.position) > 1) {
      Object.assign(device, { roundFrom: { ...device.position }, travelled: 0 })
      round = roundAt(device.position)
    }
    // Nobody keeps an even pace, and no city is quite flat.
    device.travelled += metres * (1 + 0.06 * Math.sin(device.travelled / 210))
    device.altitude = 12 + 4 * Math.sin(device.travelled / 340)
    device.position = round(device.travelled)
  }
}

let streets: ReturnType<typeof takeToTheStreets> | undefined

watch(
  () => device.gait,
  async (gait, _, onChange) => {
    if (gait === 'still') return
    const { metresASecond, stepsAMinute } = gaits[gait]
    let moveOn: Awaited<typeof streets> = undefined
    let [movedAt, partOfAStep] = [Date.now(), 0]
    const timer = setInterval(() => {
      const seconds = Math.max(Date.now() - movedAt, 0) / 1000
      const steps = partOfAStep + (seconds * stepsAMinute) / 60
      ;[movedAt, partOfAStep] = [Date.now(), steps % 1]
      device.steps += Math.floor(steps)
      moveOn?.(seconds * metresASecond)
    }, 500)
    onChange(() => clearInterval(timer))
    if (metresASecond) moveOn = await (streets ??= takeToTheStreets())
  },
  { immediate: true },
)
