import { putPathAttach, soundStatus, type RecordedPiece } from '../../../src/api/common'
import { answer, refuse } from '../../answer'
import { addRecording, runningLessons } from '../../world/orders/lessons'

answer(soundStatus, ({ user }) =>
  runningLessons(user.id)
    .filter(({ atHome }) => atHome)
    .map(({ orderNumber }) => orderNumber),
)

answer(putPathAttach, ({ user, body: { data, path } }) => {
  for (const { orderNumber, isEnd } of JSON.parse(data) as RecordedPiece[]) {
    if (!addRecording(user.id, orderNumber, { path, isEnd })) refuse('订单不存在')
  }
})
