/** Workouts that nobody did, recorded as a phone would have. */
import type { ProjectType } from '../../../src/api/sport'
import { hike, sportOf } from '../../../src/api/sports'
import type { Point } from '../../../src/host/geometry'
import { along, routeFrom } from '../../../src/host/map/routes'
import { strideOf, type Effort, type TrackPoint } from './figures'

export interface Plan extends Pick<Effort, 'projectType' | 'weight' | 'height'> {
  km: number
  minutes: number
  /** Another one gives another route and rhythm. */
  seed?: number
  from?: Point
  /** Each lasts `pauseSeconds`, during which the user strolls on. */
  pauses?: number
  /** Fixes in all. */
  points?: number
}

export const pauseSeconds = 150
const strollMetres = 120
export const peoplesSquare = { latitude: 31.2304, longitude: 121.4737 }
const stepsAMinute: Record<ProjectType, number> = { 0: 168, 1: 104, 2: 0, 3: 0 }

/** How much of the way lies behind after a part of the time: nobody keeps an even pace. */
function rhythm(seed: number) {
  const ahead = (part: number) =>
    0.011 * Math.sin(part * 5 + seed * 2) +
    0.004 * Math.sin(part * 13 + seed) +
    0.001 * Math.sin(part * 41 + seed * 3)
  return (part: number) => part + ahead(part) - ahead(0) * (1 - part) - ahead(1) * part
}

/** A hill with a lesser top before its summit. */
const hillAt = (part: number, height: number) =>
  12 + height * Math.sin(part * Math.PI) ** 2 * (0.85 + 0.15 * Math.cos(part * 17 - 9))

function trackOf(plan: Plan): TrackPoint[] {
  const { projectType, km, minutes, seed = 0, from = peoplesSquare, pauses = 0 } = plan
  const { points = Math.min(Math.ceil(km * 80), 1200) } = plan
  // Without the way to the first crossing and back: the workout begins there.
  const placeAt = along(routeFrom(from, km * 1000 + pauses * strollMetres, seed).slice(1, -1))
  const done = rhythm(seed)
  const each = Math.ceil(points / (pauses + 1))
  return Array.from({ length: each * (pauses + 1) }, (_, index) => {
    const pauseFlag = Math.floor(index / each)
    const part = (pauseFlag + (index % each) / (each - 1)) / (pauses + 1)
    return {
      ...placeAt(done(part) * km * 1000 + pauseFlag * strollMetres),
      at: Math.round(part * minutes * 60 + pauseFlag * pauseSeconds) * 1000,
      pauseFlag,
      altitude: projectType === hike.projectType ? hillAt(part, km * 10) : undefined,
    }
  })
}

export function effortOf(plan: Plan): Effort {
  const { projectType, km, minutes, seed = 0, weight, height } = plan
  const effort = { projectType, seconds: Math.round(minutes * 60), weight, height }
  if (sportOf(projectType).isOutdoors) {
    const steps = Math.round(minutes * stepsAMinute[projectType] * (1 + 0.03 * Math.sin(seed)))
    return { ...effort, steps, track: trackOf(plan) }
  }
  const steps = Math.round((km * 1000) / strideOf(height))
  const stepLog = Array.from({ length: Math.floor(minutes) }, (_, minute) => ({
    second: minute * 60,
    steps: Math.round(steps * rhythm(seed)(minute / minutes)),
  }))
  return { ...effort, steps, stepLog, track: [] }
}
