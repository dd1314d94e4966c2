import * as sport from '../../../src/api/sport'
import * as service from '../../../src/api/track'
import { answer, refuse, type Incoming } from '../../answer'
import * as workouts from '../../world/sport/openWorkout'
import * as tracks from '../../world/sport/trackService'

// The open workout

const musicIn = ({ musicIcon, musicId, musicUrl }: sport.WorkoutMusic) => ({
  musicIcon,
  musicId,
  musicUrl,
})

answer(sport.getGauldFalcon, ({ user }): sport.SportTrackState => {
  const ids = { sid: tracks.serviceId, tid: tracks.ensureTerminal(user.id) }
  const workout = workouts.openWorkoutOf(user.id)
  if (!workout) return { ...ids, second: 0, autoFinishFlag: 0 }
  return {
    ...ids,
    trid: workout.stretches.at(-1)?.trid,
    second: workouts.secondsOf(workout),
    projectType: workout.projectType,
    trackList: workouts.pointsSoFar(workout),
    autoFinishFlag: workout.stage === 'endedByItself' ? 1 : 0,
  }
})

answer(sport.addTrajectory, ({ user, body }) => {
  const { projectType, trid, at } = body
  workouts.start(user.id, projectType, { trid, at, music: musicIn(body) })
})

answer(sport.addMotionstate, ({ user, body }) => {
  if (body.userId !== user.id) refuse('只能操作自己的运动')
  if (body.status) workouts.resume(user.id, body)
  else workouts.pause(user.id, body)
})

answer(sport.setMusicUse, ({ user, body }) => {
  workouts.underWay(user.id).music = musicIn(body)
})

answer(sport.getEndfinish, ({ user, query: { at = Infinity } }) => {
  return workouts.finish(user.id, Number(at))?.id ?? null
})

answer(sport.getEndAuto, ({ user }) => workouts.acknowledgeEnd(user.id))

// The track service

function ownerOf({ sid, name }: { sid: string; name: string }, user: Incoming['user']) {
  return sid === tracks.serviceId && name === user.id ? name : refuse('轨迹终端不存在')
}

answer(service.queryTerminal, ({ user, query }) => ({
  tid: tracks.tidOf(ownerOf(query, user)) ?? (-1 as const),
}))

answer(service.addTerminal, ({ user, body }) => ({
  tid: tracks.ensureTerminal(ownerOf(body, user)),
}))

answer(service.addTrack, ({ user, body }) => ({ trid: tracks.newTrack(user.id, body) }))

answer(service.uploadPoints, ({ user, body }) => workouts.takePoints(user.id, body))
