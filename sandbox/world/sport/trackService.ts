/** The service to which phones send their points: one terminal a user, many tracks a terminal. */
import { randomUUID } from 'node:crypto'
import type { GatheredPoint, TrackIds } from '../../../src/api/track'
import { refuse } from '../../answer'
import { distance } from '../shell/regions'
import { newId, now, seeded } from '../state'

/** The app's number at the service. */
export const serviceId = '1008625'

export interface Track {
  /** By the phone's clock. */
  points: GatheredPoint[]
  /** Ms by which that is behind, as far as can be told: they were also on their way. */
  behind: number
  /** Metres by which its points may still be off. */
  slack: number
  /** The stretches of the one workout that it belongs to. */
  workout?: object
}

interface Terminal {
  /** Stands in for a login on the socket, so it can't be guessed. */
  tid: string
  tracks: Map<string, Track>
}

const terminals = seeded(() => new Map<string, Terminal>())

export const tidOf = (userId: string) => terminals().get(userId)?.tid

export function ensureTerminal(userId: string) {
  if (!tidOf(userId)) terminals().set(userId, { tid: randomUUID(), tracks: new Map() })
  return tidOf(userId)!
}

function ownTerminal(userId: string, { sid, tid }: Partial<TrackIds>) {
  const terminal = terminals().get(userId)
  return terminal && sid === serviceId && tid === terminal.tid ? terminal : refuse('轨迹终端不存在')
}

/** Metres a second, by ride or downhill; a first fix may be some way off besides. */
export const fastest = 60
const slack = 100

export function newTrack(userId: string, ids: Omit<TrackIds, 'trid'>) {
  const trid = newId()
  ownTerminal(userId, ids).tracks.set(trid, { points: [], behind: Infinity, slack })
  return trid
}

export const ownTrack = (userId: string, ids: Partial<TrackIds>) =>
  ownTerminal(userId, ids).tracks.get(ids.trid ?? '') ?? refuse('轨迹不存在')

const longestTrack = 86_400_000

/** Adds a point if it is of another second, and somebody can have come so far since the one before. */
function follow(track: Track, point: GatheredPoint) {
  const [first, last] = [track.points.at(0) ?? point, track.points.at(-1)]
  const isNew = !last || Math.floor(point.at / 1000) > Math.floor(last.at / 1000)
  const excess = last ? distance(last, point) - (fastest * (point.at - last.at)) / 1000 : 0
  if (!isNew || point.at - first.at > longestTrack || excess > track.slack) return
  track.slack -= Math.max(excess, 0)
  track.points.push(point)
}

export function addPoints(userId: string, ids: TrackIds, points: GatheredPoint[], sentAt = now()) {
  const track = ownTrack(userId, ids)
  track.behind = Math.min(track.behind, now() - sentAt)
  for (const { latitude, longitude, altitude, at } of points) {
    const point = { latitude, longitude, altitude, at }
    const isOnEarth = Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180
    if (isOnEarth) follow(track, point)
  }
}
