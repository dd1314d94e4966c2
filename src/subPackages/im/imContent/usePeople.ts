import { ref, shallowRef } from 'vue'
import { activityList, getDaziMes, type CircleMember } from '@/api/circle'
import { userInfoData } from '@/api/mineSettings'
import type { Role } from '@/api/model'
import { isOwn, normalizeMessage, type ImMessage, type ChatMessage } from '@/chat/messages'
import { storedUser } from '@/common/profile'
import { withPortraitOf } from '@/features/messages/chat/portraits'
import type { Conversation } from '@/features/messages/chat/useHistory'
import { answered, ignoreFailure } from '@/host/failure'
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
  const peopleList = shallowRef<CircleMember[]>([])
  /** What a circle announced last. */
  const notice = ref('')

  async function loadFriend() {
    friend.value = await userInfoData({ params: { userId: targetId } }).then(answered)
  }

  async function loadNotice() {
    const latest = await activityList({ params: { current: 1, size: 1, daziId: targetId } })
    if (latest) notice.value = latest.records[0]?.content ?? ''
  }

  async function loadMembers() {
    const circle = await getDaziMes({ params: { id: targetId } })
    peopleList.value = (circle && circle.daziMembers) || []
  }

  /** The chat does without either. */
  function loadCircle() {
    loadNotice().catch(ignoreFailure)
    loadMembers().catch(ignoreFailure)
  }

  const read = (message: ImMessage) =>
    normalizeMessage(message, { friend: friend.value, members: peopleList.value })

  function writerOf(message: ChatMessage) {
    if (isOwn(message)) return storedUser()
    if (type === chatKind.private) return friend.value
    return peopleList.value.find(({ userId }) => userId === String(message.senderUserId))
  }

  const refresh = (message: ChatMessage) => withPortraitOf(message, writerOf(message))

  return { friend, notice, loadFriend, loadCircle, read, refresh }
}
