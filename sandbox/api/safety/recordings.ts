import { putPathAttach, soundStatus, type RecordedPiece } from '../../../src/api/common'
import { answer, refuse } from '../../answer'
import { addRecording, runningLessons } from '../../world/orders/lessons'

answer(soundStatus, ({ user }) =>
  runningLessons(user.id)
    .filter(({ atHome }) => atHome)
    .map(({ orderNumber }) => orderNumber),
)

/** They come as JSON inside a text, where the frame doesn't look. */
function piecesIn(data: string) {
  let pieces: unknown
  try {
    pieces = JSON.parse(data)
  } catch {
    refuse('录音信息有误')
  }
  const isList = Array.isArray(pieces) && pieces.every((piece) => piece?.orderNumber)
  return isList ? (pieces as RecordedPiece[]) : refuse('录音信息有误')
}

answer(putPathAttach, ({ user, body: { data, path } }) => {
  for (const { orderNumber, isEnd } of piecesIn(data)) {
    if (!addRecording(user.id, orderNumber, { path, isEnd })) refuse('订单不存在')
  }
})
