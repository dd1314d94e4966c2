import { drills } from '../clips/drills'
import type { Exercise } from '../clips/exercises'
import { extentOf, figure } from '../clips/figure'
import { film, frameRate } from '../clips/film'
import { lookOf } from '../clips/looks'
import { picture, type Recipe } from '../kinds'
import { blue, orange, red, teal, white } from '../palette'
import { box, circle, group, shape, stroke, symbol, type Part } from '../parts'
import { named, pick } from '../seed'

const [width, height] = [960, 540]
/** Players crop the picture to a square or to a turned phone: the figure stays inside both. */
const room = { width: 470, height: 400 }
/** The first pose is held for this long, since the app repeats a clip from 0.3 s. */
const leadIn = 7 / frameRate

/** A quiet room: all that could be mistaken for a part of the exercise stands at its edges. */
function studio(seed: string, floor: number, isBare: boolean): Part[] {
  const isGym = seed.endsWith('-gym')
  const [wall, ground] = pick(
    `studio of ${seed}`,
    isGym
      ? [
          ['#E3E8F1', '#C3CBDA'],
          ['#E8E6EE', '#C8C5D6'],
        ]
      : [
          ['#F8EEE5', '#E8D3BC'],
          ['#E7F2EB', '#DDD3BE'],
          ['#F1EBF8', '#DCD0E6'],
          ['#E6EEF8', '#E2D5C6'],
        ],
  )
  const skirting = floor - 64
  const atHome = [
    box(-16, skirting - 270, 130, 200, { fill: white, radius: 12, opacity: 0.8 }),
    stroke(`M49 ${skirting - 268}v196M-14 ${skirting - 170}h126`, wall, 6),
    symbol('emoji:potted-plant', { x: 902, y: skirting - 36, size: 120 }),
  ]
  const inGym = [
    stroke(`M-16 ${skirting + 8}v-112h130v112m0-52H-16`, '#9AA3B6', 7),
    ...[12, 49, 86].flatMap((x) =>
      [120, 60].map((y) => circle(x, skirting - y, 13, { fill: '#737C92' })),
    ),
    circle(898, skirting - 22, 44, { fill: '#E5808F' }),
    circle(884, skirting - 38, 12, { fill: white, opacity: 0.35 }),
  ]
  return [
    box(0, 0, width, height, { fill: wall }),
    circle(width / 2, height / 2, 250, { fill: white, opacity: 0.5 }),
    box(0, skirting, width, height, { fill: ground }),
    box(0, skirting - 8, width, 8, { fill: white, opacity: 0.6 }),
    ...(isBare ? [] : isGym ? inGym : atHome),
  ]
}

function scene(seed: string) {
  const drill: Exercise = drills[named(seed, Object.keys(drills)) as keyof typeof drills]
  const extent = extentOf(drill)
  const scale = Math.min(room.width / extent.width, room.height / extent.height, 1.35)
  const floor = Math.max((height + (extent.height + 16) * scale) / 2, 390)
  const hasMat = drill.gear === 'mat' || drill.lies
  const mat = shape(
    `M200 ${floor - 24}H760l30 48H170Z`,
    pick(`mat of ${seed}`, ['#A79DEE', '#7CCFC5', '#F3A5B3']),
  )
  const look = lookOf(seed, { tops: [red, teal, orange, blue], isBarefoot: false })
  const place = { x: width / 2 - extent.middle * scale, y: floor, scale }
  const at = (phase: number, { isBare = false } = {}) => [
    ...studio(seed, floor, isBare),
    ...(hasMat ? [mat] : []),
    group(place, ...figure(drill, phase, look)),
  ]
  return { drill, at }
}

/**
 * An action of the library. A seed begins with a drill and may end in `-gym`. `<seed>.mp4` is the
 * clip, `<seed>.jpg` its most telling moment, and `<seed>@480.jpg` its frame at 480 ms.
 */
export function demonstration(name: string, zoom = 1): Recipe {
  const [seed, milliseconds] = name.split('@')
  return (ending) => {
    const { drill, at } = scene(seed)
    const frameAt = (second: number) => at((Math.max(second - leadIn, 0) / drill.seconds) % 1)
    const seconds = leadIn + drill.seconds * Math.ceil(2 / drill.seconds)
    if (ending === 'mp4')
      return film({ width, height, seconds, zoom }, (time) => frameAt(time * seconds))(ending)
    const still = milliseconds
      ? frameAt((Number(milliseconds) || 0) / 1000)
      : // Lists crop it each in their own way, and would cut through the furniture.
        at(drill.peak ?? 1 / drill.poses.length, { isBare: true })
    return picture(width, height, ...still)(ending)
  }
}
