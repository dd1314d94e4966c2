/** A workout while it runs: the track service that collects its points, and the socket's frames. */
import { get, post } from './endpoint'
import type { Flag, Numeric } from './model'

/** The service, the user's terminal in it, and one of that terminal's tracks. */
export interface TrackIds {
  sid: string
  tid: string
  trid: string
}

/** A fix of the phone (WGS-84). */
export interface GatheredPoint {
  latitude: number
  longitude: number
  altitude?: number
  /** Ms since the epoch, by the phone's clock. */
  at: number
}

/** `name`: the user's id. `tid` is -1 while the user has no terminal. */
export const queryTerminal = get<{ sid: string; name: string }, { tid: string | -1 }>(
  '/qen-track/v1/terminal',
)

export const addTerminal = post<{ sid: string; name: string }, { tid: string }>(
  '/qen-track/v1/terminal/add',
)

/** `sentAt`: by the phone's clock, as all times of a workout are. It tells how far that is off. */
export type NewTrack = Omit<TrackIds, 'trid'> & { sentAt?: number }

export const addTrack = post<NewTrack, { trid: string }>('/qen-track/v1/track/add')

export interface PointBatch extends TrackIds {
  points: GatheredPoint[]
  sentAt?: number
}

/**
 * In any order, also after the end of the workout. What has arrived before is passed over, so a call
 * may be repeated.
 */
export const uploadPoints = post<PointBatch, void>('/qen-track/v1/point/upload')

/** Below the address of sockets. */
export const backendSocket = 'bv/websocket'

export interface StepReport {
  userId: string
  /** Since the page was opened. */
  sumStep: number
  /** Between the last two readings. */
  step: number
}

/** The `data` of what a workout sends, by the frame's `type`. */
export interface SportFrames {
  /** Outdoors, first on every connection. `projectType` is one digit. */
  track: TrackIds & { userId: string; projectType: string; userWeight?: Numeric }
  reportStep: TrackIds & StepReport
  runningMachine: StepReport & {
    tid?: string
    meters: 0
    userWeight?: Numeric
    /** Of the latest reading, and of the one before it: the end is the earlier. */
    startTime: number
    endTime: number
  }
}

/** The `data` of every frame that a workout receives. */
export interface SportLiveStats {
  /** In km. */
  distance?: number
  /** The pace of a run, the steps of a hike, the km/h of a ride. */
  avgSpeed?: Numeric
  /** In kcal. */
  expendHeat?: Numeric
  /** 1: the backend has ended the workout. */
  autoFinishFlag?: Flag
}
