import { latestOfflineOrder } from '../../../src/api/background'
import { answer } from '../../answer'
import { runningLessons } from '../../world/orders/lessons'
import { timeText } from '../../world/state'

answer(latestOfflineOrder, ({ user }) => {
  const [lesson] = runningLessons(user.id)
  if (!lesson) return null
  const { orderNumber, minutes, startedAt } = lesson
  return { orderNumber, duration: minutes, realityStartTime: timeText(startedAt) }
})
