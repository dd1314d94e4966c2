import { scheduleList } from '../../../src/api/trainingCourse'
import { answer } from '../../answer'
import { timeText } from '../../world/state'
import { scheduledLessons } from '../../world/training/schedule'

answer(scheduleList, ({ user }) =>
  scheduledLessons(user.id).map(({ at }) => ({ date: timeText(at) })),
)
