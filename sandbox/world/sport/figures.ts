/** Every figure of a workout, open or finished, worked out from its track and its steps. */
import type { ProjectType } from '../../../src/api/sport'
import { ride, sportOf } from '../../../src/api/sports'
import type { Point } from '../../../src/host/geometry'
import { paceText } from '../../formats'

/** A fix of the phone (WGS-84). */
export interface TrackPoint extends Point {
  /** Ms. Only the time between two points counts, so any clock will do. */
  at: number
  /** The same along a stretch between two pauses. */
  pauseFlag: number
  /** Metres. Without it, the lie of the land is taken. */
  altitude?: number
}

/** What was recorded. */
export interface Effort {
  projectType: ProjectType
  /** Without pauses. */
  seconds: number
  steps: number
  /** In time order. Empty on a treadmill. */
  track: TrackPoint[]
  /** A treadmill's: the steps so far at some seconds. Without it, its pace is even. */
  stepLog?: { second: number; steps: number }[]
  /** Of the user, in kg and cm. */
  weight?: number | null
  height?: number | null
}

/** How far the user had come after how long. */
export interface Mark {
  metres: number
  second: number
  altitude: number
}

const kcalPerKgAndKm: Record<ProjectType, number> = { 0: 1.036, 1: 0.82, 2: 0.42, 3: 0.98 }

/** Metres a step on a treadmill. */
export const strideOf = (height?: number | null) => (height || 170) * 0.0054

const landAt = ({ latitude, longitude }: Point) =>
  7 +
  2.5 * Math.sin(latitude * 260) +
  2 * Math.sin(longitude * 190) +
  0.4 * Math.sin(longitude * 900)

const half = (degrees: number) => Math.sin((degrees * Math.PI) / 360) ** 2
const shrink = ({ latitude }: Point) => Math.cos((latitude * Math.PI) / 180)

/** As the crow flies. */
function metresBetween(from: Point, to: Point) {
  const north = half(to.latitude - from.latitude)
  const east = half(to.longitude - from.longitude) * shrink(from) * shrink(to)
  return 2 * 6_371_000 * Math.asin(Math.sqrt(north + east))
}

/** The way and the time between two stretches count for nothing. */
const isOn = (before: TrackPoint | undefined, point: TrackPoint): before is TrackPoint =>
  before?.pauseFlag === point.pauseFlag

const metresTo = (point: TrackPoint, before?: TrackPoint) =>
  isOn(before, point) ? metresBetween(before, point) : 0

function marksAlong({ track, seconds }: Effort): Mark[] {
  let [metres, ms] = [0, 0]
  const marks = track.map((point, index) => {
    const before = track[index - 1] as TrackPoint | undefined
    metres += metresTo(point, before)
    if (isOn(before, point)) ms += point.at - before.at
    return { metres, second: ms, altitude: point.altitude ?? landAt(point) }
  })
  // The first fix comes a little after the start: the kilometres still add up to the whole time.
  for (const mark of marks) mark.second = seconds * (ms ? mark.second / ms : mark.metres / metres)
  return marks
}

/** Where no way of a run or a hike has arrived, its steps tell how far it was. */
const isTracked = ({ projectType, track }: Effort) =>
  sportOf(projectType).isOutdoors && (projectType === ride.projectType || track.length > 1)

export function marksOf(effort: Effort): Mark[] {
  if (isTracked(effort)) return marksAlong(effort)
  const { seconds, steps, stepLog = [], height } = effort
  // What was told after a pause of which nobody had heard yet says nothing about the pace.
  const told = stepLog.filter(({ second }) => second < seconds)
  return [{ second: 0, steps: 0 }, ...told, { second: seconds, steps }].map((count) => ({
    metres: count.steps * strideOf(height),
    second: count.second,
    altitude: 0,
  }))
}

/** The marks at every so many metres, from the first such distance on. */
export function marksEvery(metres: number, marks: Mark[]): Mark[] {
  const found: Mark[] = []
  for (const [index, to] of marks.entries()) {
    for (let next = metres * (found.length + 1); next <= to.metres; next += metres) {
      const from = marks[index - 1]
      const part = (next - from.metres) / (to.metres - from.metres)
      found.push({
        metres: next,
        second: from.second + (to.second - from.second) * part,
        altitude: from.altitude + (to.altitude - from.altitude) * part,
      })
    }
  }
  return found
}

export const rounded = (figure: number, decimals = 0) => Number(figure.toFixed(decimals))

export const kmPerHour = (metres: number, seconds: number) =>
  seconds > 0 ? (metres / seconds) * 3.6 : 0

export interface Figures {
  /** Rounded as it is shown, so that sums agree with their rows. */
  km: number
  kcal: number
  /** A ride's km/h, else the pace: "5′30″". */
  speed: string
}

export function figuresOf(effort: Effort): Figures {
  const { projectType, seconds, track, steps, height, weight } = effort
  // Worked out at each upload and report: marks for a day's points would hold up everybody else.
  const metres = isTracked(effort)
    ? track.reduce((sum, point, index) => sum + metresTo(point, track[index - 1]), 0)
    : steps * strideOf(height)
  const km = rounded(metres / 1000, 2)
  const speed =
    projectType === ride.projectType
      ? kmPerHour(metres, seconds).toFixed(1)
      : paceText(km ? (seconds * 1000) / metres : 0)
  return { km, kcal: Math.round(km * (weight || 60) * kcalPerKgAndKm[projectType]), speed }
}
