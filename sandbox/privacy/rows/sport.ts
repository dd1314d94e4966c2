import * as food from '../../../src/api/food'
import * as sport from '../../../src/api/sport'
import { outdoorRun } from '../../../src/api/sports'
import * as track from '../../../src/api/track'
import * as course from '../../../src/api/trainingCourse'
import { followedBy } from '../../world/community/follows'
import { dietDay, entriesOn } from '../../world/diet/diary'
import { start } from '../../world/sport/openWorkout'
import { ensureTerminal, newTrack, serviceId } from '../../world/sport/trackService'
import { timeText } from '../../world/state'
import { addOwnAction, ownActionsOf } from '../../world/training/actions'
import { coursesOpenTo } from '../../world/training/courses'
import { entriesOf } from '../../world/training/schedule'
import { owner, row } from '../row'

function terminal() {
  const ids = { sid: serviceId, tid: ensureTerminal(owner) }
  return { ...ids, name: owner, trid: newTrack(owner, ids) }
}

function ownCourse() {
  const own = coursesOpenTo(owner).find(({ ownerId }) => ownerId === owner)!
  own.isPublished = false
  return { id: own.id, datasetId: own.id, ids: [own.id], name: '新名字', shortName: '新名字' }
}

function withOwnAction() {
  addOwnAction(owner, '靠墙半蹲')
  const item = { actionId: ownActionsOf(owner)[0].id, selfBuild: true, actionCount: 20 }
  return { name: '护膝', shortName: '护膝', group: [{ items: [item] }] }
}

const planned = () => entriesOf(owner).find(({ isFinished }) => !isFinished)!
const eaten = () => entriesOn(owner, dietDay())[0]

export const rows = [
  row(track.queryTerminal, terminal),
  row(track.addTerminal, terminal),
  row(track.addTrack, terminal),
  row(track.uploadPoints, () => ({ ...terminal(), points: [{ latitude: 31, longitude: 121 }] })),
  row(sport.addTrajectory, terminal),
  row(sport.addMotionstate, () => {
    start(owner, outdoorRun.projectType, { trid: terminal().trid, music: {} })
    return { userId: owner }
  }),

  row(course.getCourseInfo, ownCourse),
  row(course.getTotal, ownCourse),
  row(course.updCourse, ownCourse),
  row(course.delAction, ownCourse),
  row(course.gfFinish, ownCourse),
  row(course.actionShare, () => ({ ...ownCourse(), toUserId: followedBy(owner)[0].followedId })),
  row(course.addCourse, withOwnAction),
  row(course.arrangeSelf, () => [{ ...ownCourse(), startTime: timeText() }]),
  row(course.finishCourse, planned),
  row(course.actionFinish, () => ({ arrangeId: planned().id })),

  row(food.foodRecipelistInfo, () => ({ toUserId: owner, addTime: dietDay() })),
  row(food.foodRecipechangFoodNum, () => ({ ...eaten(), units: eaten().food.units, quantity: 7 })),
  row(food.foodRecipeDelete, eaten),
]
