import {
  actionFinish,
  arrangeSelf,
  finishCourse,
  gfFinish,
  scheduleDateList,
  scheduleList,
} from '../../../src/api/trainingCourse'
import { answer } from '../../answer'
import { checkedDate, dateOf } from '../../world/sport/days'
import { timeText } from '../../world/state'
import { courseFor } from '../../world/training/courses'
import { arrange, entryOf, scheduleOf } from '../../world/training/schedule'
import { countTraining, reportTraining } from '../../world/training/trainings'

/** Of all months: a calendar is swiped on without another day being chosen. */
answer(scheduleList, ({ user }) => scheduleOf(user.id).map(({ at }) => ({ date: timeText(at) })))

answer(scheduleDateList, ({ query, user }) => {
  const date = checkedDate(query.date)
  return scheduleOf(user.id).filter(({ at }) => dateOf(at) === date)
})

answer(arrangeSelf, ({ body, user }) => arrange(user.id, body))

answer(finishCourse, ({ body, user }) => {
  const entry = entryOf(user.id, body.id)
  if (!entry.isFinished) countTraining(user.id, courseFor(user.id, entry.courseId))
  entry.isFinished = true
})

answer(actionFinish, ({ body, user }) => {
  const entry = entryOf(user.id, body.arrangeId)
  reportTraining(user.id, courseFor(user.id, entry.courseId), body)
  entry.isFinished = true
})

answer(gfFinish, ({ body, user }) =>
  reportTraining(user.id, courseFor(user.id, body.datasetId), body),
)
