import type { ProjectType } from '../../../src/api/sport'
import { sports, outdoorRun } from '../../../src/api/sports'
import { button, choice } from '../../controls'
import { dropLines } from '../../frames'
import { demoUser, accountById } from '../../world/account/accounts'
import { effortOf } from '../../world/sport/efforts'
import * as workouts from '../../world/sport/openWorkout'
import { now } from '../../world/state'
import { addPoints, ensureTerminal, newTrack, serviceId } from '../../world/sport/trackService'

export { dropLines as dropSocket, openLines as openSockets } from '../../frames'

export const minutesAKm: Record<ProjectType, number> = { 0: 5.9, 1: 12.5, 2: 3, 3: 6.3 }

interface Wishes {
  projectType?: ProjectType
  km?: number
  minutes?: number
  /** Fixes in all. */
  points?: number
}

/** The user has paused a workout. Outdoors it ends where the simulated phone stands at first. */
export function leavePaused(wishes: Wishes = {}, userId = demoUser.id) {
  const {
    projectType = outdoorRun.projectType,
    km = 3.2,
    minutes = km * minutesAKm[projectType],
    points,
  } = wishes
  const height = Number(accountById(userId)?.height)
  const effort = effortOf({ projectType, km, minutes, points, height, seed: 5 })

  const terminal = { sid: serviceId, tid: ensureTerminal(userId) }
  const trid = newTrack(userId, terminal)
  const wayHere = effort.track.toReversed().map((point) => ({ ...point, at: now() - point.at }))
  addPoints(userId, { ...terminal, trid }, wayHere)

  const workout = workouts.start(userId, projectType, { trid })
  workouts.pause(userId)
  const ran = effort.seconds * 1000
  const { steps, stepLog = [] } = effort
  return Object.assign(workout, { ran, startedAt: now() - ran, steps, stepLog })
}

/** As after an hour of pause. */
export const endByItself = (userId = demoUser.id) => workouts.endByItself(userId)

const kinds = Object.fromEntries(Object.values(sports).map((it) => [it.name, it.projectType]))

export const controls = [
  choice('留下一次暂停的运动', kinds, ({ user }, projectType) => {
    leavePaused({ projectType }, user.id)
  }),
  button('运动自动结束', ({ user }) => endByItself(user.id)),
  button('断开运动连接', dropLines),
]
