import {
  categoryMessagelist,
  confirmCoach,
  confirmStatusCoach,
  noticeClear,
  noticeDetails,
  queryRefuseInfoById,
  refuseCoach,
  type NoticeRecord,
} from '../../../src/api/message'
import { answer, page } from '../../answer'
import { announcementWith } from '../../world/messages/announcements'
import * as notices from '../../world/messages/notices'
import { timeText } from '../../world/state'

const toMinutes = (at: number) => timeText(at).slice(0, 16)

const recordOf = (notice: notices.Notice): NoticeRecord => {
  const { id, at, serviceTag = '', plain, type, text, card, reportDate } = notice
  return {
    id,
    time: toMinutes(at),
    serviceTag,
    eventType: plain ? 'NONE' : 'JUMP',
    content: { type, text, content: card },
    extraData: { reportDate },
  }
}

answer(categoryMessagelist, ({ query, user }) =>
  page(notices.noticesOf(user.id, Number(query.category)).map(recordOf), query),
)
answer(noticeClear, ({ body, user }) => notices.clearCategory(user.id, body.category))

answer(noticeDetails, ({ query }) => {
  const { title, publisher, at, html } = announcementWith(query.id)
  const content = Buffer.from(html).toString('base64')
  return { title, createUserName: publisher, createTime: toMinutes(at), content }
})

answer(queryRefuseInfoById, ({ query, user }) => {
  const { card, labels, description } = notices.refusalOf(user.id, query.id)
  return {
    content: card?.description ?? '',
    imgPreview: card?.imgUrl ?? '',
    refuseLabel: labels,
    refuseDescription: description,
  }
})

answer(confirmStatusCoach, ({ query, user }) => notices.requestTo(user.id, query).answer ?? 0)
answer(confirmCoach, ({ query, user }) => notices.answerRequest(user.id, query, true))
answer(refuseCoach, ({ body, user }) => notices.answerRequest(user.id, body, false))
