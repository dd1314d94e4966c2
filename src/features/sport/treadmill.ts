/** What the backend has to hear of a workout on the treadmill, whose only witness is the phone. */
import {
  addMotionstate,
  addTrajectory,
  getGauldFalcon,
  type SportTrackStart,
  type SportTrackState,
} from '@/api/sport'
import { treadmill } from '@/api/sports'
import { backendSocket, type SportFrames, type TrackIds } from '@/api/track'
import { storedUser, userId } from '@/common/profile'
import { stayIn } from '@/config/login'
import { answered, Failure } from '@/host/failure'
import { openSocket } from '@/host/socket'
import { getStored } from '@/host/storage'

type Start = Omit<SportTrackStart, keyof TrackIds>

/** A pause (0) or its end (1), and the page's steps until then. */
export interface Change {
  status: 0 | 1
  at: number
  sumStep: number
}

/** What a page has left untold. */
export interface Untold {
  /** When the page was opened. */
  begunAt: number
  /** The workout began with it. */
  begins?: Start
  /** The start was sent, and may have arrived. */
  isTried?: boolean
  /** The last one at least. */
  changes: Change[]
}

const runs = ({ projectType, autoFinishFlag }: SportTrackState) =>
  projectType === treadmill.projectType && autoFinishFlag !== 1

const askState = () => getGauldFalcon().then(answered)

/** It ends any other workout that is open, so the one of `begunAt` starts once, however often it is told. */
export async function startOnTreadmill(start: Start, before: SportTrackState, begunAt: number) {
  const whatBecame = async () => {
    const now = await askState()
    return runs(now) && (!runs(before) || now.second < before.second)
  }
  const news = { ...start, sid: before.sid, at: begunAt }
  await addTrajectory(news, { whatBecame, key: String(begunAt) })
}

type Steps = Omit<SportFrames['runningMachine'], 'userId' | 'userWeight' | 'meters'>

/** The terminal's id proves to the socket, which has no login, whose steps these are. */
export const stepFrame = (steps: Steps) => ({
  type: 'runningMachine' as const,
  data: {
    ...{ userId: userId(), userWeight: storedUser().weight ?? undefined },
    ...{ ...steps, meters: 0 as const },
  },
})

/** Ms for which an answer to a report is awaited. */
const longestAnswer = 10_000

type Frame = ReturnType<typeof stepFrame> | { type: 'reportStep'; data: SportFrames['reportStep'] }

/** Tells the steps of a page that has closed. */
export function report(frame: Frame) {
  return new Promise<void>((resolve, fail) => {
    const limit = setTimeout(() => end(resolve), longestAnswer)
    const socket = openSocket(backendSocket, {
      opened: () => socket.send(frame),
      received: () => end(resolve),
      lost: () => end(() => fail(new Failure('noAnswer', backendSocket))),
    })
    function end(settle: () => void) {
      clearTimeout(limit)
      socket.close()
      settle()
    }
  })
}

/** One pause or its end. However often it is told, and however late, it happened once, and then. */
export const tellStatus = ({ status, at }: Pick<Change, 'status' | 'at'>) =>
  addMotionstate({ status, userId: userId(), at }, { key: `${status} ${at}` })

/** A report goes first, with the steps until then. */
export async function tellChange(change: Change, begunAt: number, tid?: string) {
  const { at, sumStep } = change
  const login = getStored('token')
  await report(stepFrame({ tid, sumStep, step: 0, startTime: at, endTime: begunAt }))
  // The socket knows no login.
  stayIn(login)
  await tellStatus(change)
}

/** Tells the next of it, once its page has closed. `keep` hears what is left. */
export async function tellUntold(untold: Untold, keep: (left?: Untold) => void) {
  const { begunAt, begins, isTried, changes } = untold
  const [next, ...later] = changes
  const open = await askState()
  // One that has ended by itself goes on, if there is news of that.
  const state = begins ? open : { ...open, autoFinishFlag: 0 as const }
  if (begins && !(isTried && runs(state))) {
    keep({ ...untold, isTried: true })
    await startOnTreadmill(begins, state, begunAt)
  } else if (!runs(state)) return keep()
  keep({ begunAt, changes })
  await tellChange(next, begunAt, state.tid)
  keep(later.length ? { begunAt, changes: later } : undefined)
}
