import { areaList } from '@vant/area-data'
import * as api from '../../../src/api/driftNotes'
import { answer, page, refuse } from '../../answer'
import { personWith } from '../../world/community/people'
import { needsRightToChat, usedBy } from '../../world/notes/allowance'
import { isOnline } from '../../world/notes/drifters'
import { filterOf, saveFilter } from '../../world/notes/filters'
import { partnerIn, type Pair } from '../../world/notes/note'
import { groupOf, lastWords, noteMessage, pairFor, pairsOf } from '../../world/notes/pairs'
import { notesFor, takeNote, throwNote } from '../../world/notes/pool'
import { awaitAnswer } from '../../world/notes/strangers'
import { visitChat } from '../../world/notes/visits'
import { holdsRight } from '../../world/rewards/rights'
import { timeText } from '../../world/state'

function rowOf(pair: Pair, viewerId: string): api.DriftNoteChat {
  const { id: userId, name, avatar } = personWith(partnerIn(pair, viewerId))
  const { txtMsg = '', imgMsg = '', audioMsg = '', videoMsg = '' } = pair.latest ?? pair.note
  return {
    id: pair.id,
    groupChat: pair.groupId,
    userId,
    otherUserId: userId,
    userName: name,
    userAvatar: avatar,
    userLine: isOnline(userId) ? 'user_on_line' : 'user_off_line',
    lastActiveTime: timeText(pair.takenAt),
    latestChatTime: pair.latest ? timeText(pair.latest.at) : '',
    read: !pair.unreadBy.has(viewerId),
    txt: txtMsg,
    txtMsg,
    imgMsg,
    audioMsg,
    videoMsg,
  }
}

answer(api.ddInfo, ({ user }) => ({
  dongRights: holdsRight(user, 'dong_dong'),
  num: notesFor(user.id).length,
  thrownToday: usedBy(user, 'throw'),
}))

answer(api.getList, ({ user, query }) => {
  const listed = pairsOf(user.id).filter(({ hiddenBy }) => !hiddenBy.has(user.id))
  return page(
    listed.map((pair) => rowOf(pair, user.id)),
    query,
  )
})

answer(api.sendMsg, ({ user, body }) => {
  const note = throwNote(user, body)
  return { needRight: !note }
})

answer(api.takeMsg, ({ user }) => {
  const { needRight, pair } = takeNote(user)
  return { needRight, item: pair && rowOf(pair, user.id) }
})

answer(api.ddGroup, ({ user, body }) => {
  const pair = pairFor(user.id, body.id)
  return { groupChat: groupOf(pair), userId: partnerIn(pair, user.id) }
})

answer(api.ddlatestMsg, ({ user, body }) => {
  const { takeId, groupChat } = body
  const pair = pairFor(user.id, takeId)
  if (!groupChat || groupChat !== pair.groupId) refuse('会话不存在')
  const words = lastWords(pair, user.id)
  awaitAnswer(pair, user.id)
  noteMessage(pair, user.id, words)
  return { needRight: needsRightToChat(user) }
})

answer(api.ddRead, ({ user, query }) => {
  const pair = pairFor(user.id, query.takeId)
  pair.unreadBy.delete(user.id)
  visitChat(partnerIn(pair, user.id), user.id)
})

answer(api.ddDel, ({ user, body }) => void pairFor(user.id, body.id).hiddenBy.add(user.id))

answer(api.getFilter, ({ user }) => {
  const filter = filterOf(user.id)
  const province = areaList.province_list[`${filter.cityCode.slice(0, 2)}0000`] ?? ''
  const city = areaList.city_list[filter.cityCode] ?? ''
  // A municipality is named once.
  return { ...filter, province, city: city === province ? '' : city }
})

answer(api.updFilter, ({ user, body }) => saveFilter(user.id, body))
