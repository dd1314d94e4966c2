/** The service to which phones send their points: one terminal a user, many tracks a terminal. */
import { randomUUID } from 'node:crypto'
import type { GatheredPoint, TrackIds } from '../../../src/api/track'
import { refuse } from '../../answer'
import { newId, seeded } from '../state'

/** The app's number at the service. */
export const serviceId = '1008625'

interface Terminal {
  /** Stands in for a login on the socket, so it can't be guessed. */
  tid: string
  tracks: Map<string, GatheredPoint[]>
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

export function newTrack(userId: string, ids: Omit<TrackIds, 'trid'>) {
  const trid = newId()
  ownTerminal(userId, ids).tracks.set(trid, [])
  return trid
}

export const ownTrack = (userId: string, ids: Partial<TrackIds>) =>
  ownTerminal(userId, ids).tracks.get(ids.trid ?? '') ?? refuse('轨迹不存在')

export function addPoints(userId: string, ids: TrackIds, points: GatheredPoint[]) {
  const track = ownTrack(userId, ids)
  for (const { latitude, longitude, altitude, at } of points) {
    const isOnEarth = Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180
    const isNew = at > (track.at(-1)?.at ?? -1)
    if (isOnEarth && isNew) track.push({ latitude, longitude, altitude, at })
  }
}
