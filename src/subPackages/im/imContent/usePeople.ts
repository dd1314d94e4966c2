import { computed, shallowRef } from 'vue'
import { activityList, getDaziMes } from '@/api/circle'
import { groupList } from '@/api/message'
import { userInfoData } from '@/api/mineSettings'
import type { Role } from '@/api/model'
import { isOwn, normalizeMessage, type ImMessage, type ChatMessage } from '@/chat/messages'
import { storedUser } from '@/common/profile'
import { useReply } from '@/composables/useReply'
import { withPortraitOf } from '@/features/messages/chat/portraits'
import type { Conversation } from '@/features/messages/chat/useHistory'
import { answered } from '@/host/failure'
import { chatKind } from '@/host/im/message'
import type { Friend } from './envelope'

/**
 * Who takes part in a chat, and how their messages are told apart. `appRole`: what the other side of
 * a private chat is, until their record has come.
 */
export function usePeople({ type, targetId }: Conversation, name?: string, appRole?: Role) {
  const friend = shallowRef<Friend>({
    id: targetId,
    name,
    appRole: type === chatKind.private ? appRole : undefined,
  })
  const { reply: activities, ask: askNotice } = useReply(() =>
    activityList({ params: { current: 1, size: 1, daziId: targetId } }),
  )
  /** What a circle announced last. */
  const notice = computed(() => activities.value?.records[0]?.content ?? '')
  const { reply: circle, ask: askMembers } = useReply(() =>
    getDaziMes({ params: { id: targetId } }),
  )
  const peopleList = computed(() => circle.value?.daziMembers ?? [])

  /** The chat in the user's own list, where a person goes by the name that the user gave them. */
  const { reply: listed, failed, ask: askListed } = useReply(() => groupList([targetId]))
  /** Links and notifications don't say it, and what another page says stands until there is an answer. */
  const title = computed(() => {
    const isUnlisted = type === chatKind.group && listed.value && !listed.value.length
    // A circle that the user has left is in no list of theirs.
    if (isUnlisted) return circle.value?.subject ?? '群聊'
    return listed.value?.[0]?.name || friend.value.name || (failed.value ? '聊天' : '')
  })
  const size = computed(() => listed.value?.[0]?.memberCount ?? circle.value?.membersAddNumber)

  async function loadFriend() {
    const record = userInfoData({ params: { userId: targetId } }).then(answered)
    const [known] = await Promise.all([record, askListed()])
    return (friend.value = known)
  }

  /** The chat does without any of them. */
  function loadCircle() {
    void askListed()
    void askNotice()
    void askMembers()
  }

  const read = (message: ImMessage) =>
    normalizeMessage(message, { friend: friend.value, members: peopleList.value })

  function writerOf(message: ChatMessage) {
    if (isOwn(message)) return storedUser()
    if (type === chatKind.private) return friend.value
    return peopleList.value.find(({ userId }) => userId === String(message.senderUserId))
  }

  const refresh = (message: ChatMessage) => withPortraitOf(message, writerOf(message))

  return { friend, title, size, notice, loadFriend, loadCircle, read, refresh }
}
