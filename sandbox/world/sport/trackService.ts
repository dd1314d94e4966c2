/** The service to which phones send their points: one terminal a user, many tracks a terminal. */
import { randomUUID } from 'node:crypto'
import type { GatheredPoint, NewTrack, TrackIds } from '../../../src/api/track'
import { refuse } from '../../answer'
import { distance } from '../shell/regions'
import { newId, now, seeded } from '../state'

/** The app's number at the service. */
export const serviceId = '1008625'

export interface Track {
  /** By the phone's clock, the oldest first. */
  points: GatheredPoint[]
  /** Ms by which that is behind, as far as can be told: what tells it was also on its way. */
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

/** By a clock that is further off the backend's certificate isn't valid, so no phone comes with one. */
const mostOff = 365 * 86_400_000

/** Ms. What no phone's clock can say means nothing: it is taken for right. */
function behindBy(sentAt: number) {
  const ms = now() - sentAt
  return Math.abs(ms) < mostOff ? ms : 0
}

export function newTrack(userId: string, { sentAt = now(), ...ids }: NewTrack) {
  const trid = newId()
  ownTerminal(userId, ids).tracks.set(trid, { points: [], behind: behindBy(sentAt), slack })
  return trid
}

export const ownTrack = (userId: string, ids: Partial<TrackIds>) =>
  ownTerminal(userId, ids).tracks.get(ids.trid ?? '') ?? refuse('轨迹不存在')

const longestTrack = 86_400_000

const secondOf = ({ at }: GatheredPoint) => Math.floor(at / 1000)

/** Metres by which somebody can't have come from the one to the other. */
const excess = (from: GatheredPoint, to: GatheredPoint) =>
  Math.max(distance(from, to) - (fastest * Math.abs(to.at - from.at)) / 1000, 0)

/** Adds a point if it is of another second, and somebody can have been there between its neighbours. */
function follow({ points, ...track }: Track, point: GatheredPoint) {
  const index = points.findLastIndex(({ at }) => at <= point.at) + 1
  const neighbours = points.slice(Math.max(index - 1, 0), index + 1)
  const isNew = neighbours.every((other) => secondOf(other) !== secondOf(point))
  const ends = [points.at(0), points.at(-1)]
  const isTooLong = ends.some((end) => end && Math.abs(point.at - end.at) > longestTrack)
  const off = neighbours.reduce((sum, other) => sum + excess(other, point), 0)
  if (!isNew || isTooLong || off > track.slack) return 0
  points.splice(index, 0, point)
  return off
}

export function addPoints(userId: string, ids: TrackIds, points: GatheredPoint[], sentAt = now()) {
  const track = ownTrack(userId, ids)
  track.behind = Math.min(track.behind, behindBy(sentAt))
  for (const { latitude, longitude, altitude, at } of points) {
    const point = { latitude, longitude, altitude, at }
    const isOnEarth = Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180
    if (isOnEarth) track.slack -= follow(track, point)
  }
  return track
}
