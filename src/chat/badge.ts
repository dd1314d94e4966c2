import { useDebounceFn } from '@vueuse/core'
import { countTitleUnReadCnt } from '@/api/message'
import { userId } from '@/common/profile'
import { ignoreFailure } from '@/host/failure'
import { setBadge } from '@/host/lifecycle'
import { followLine } from '@/host/line'
import { isIos } from '@/host/system'
import { useStore } from '@/store'
import { getUnreadCountByConversationTypes } from './connect'
import { engineReady } from './engine'

/** Of a slow count and a newer one, the newer stays. */
let latest = 0

/** The message tab's badge: notices that the backend counts, and messages of the chats. */
export async function countUnread() {
  await engineReady
  if (!userId()) return
  const count = ++latest
  const plateform = isIos() ? 'iOS' : 'Android'
  const notices = await countTitleUnReadCnt({ params: { plateform } }).catch(ignoreFailure)
  if (!notices) return
  const { totalFavorCount, totalCommentCount, totalFansCount } = notices
  getUnreadCountByConversationTypes({ conversationTypes: '1,2', contain: false }, ({ t }) => {
    if (count !== latest || !userId()) return
    const total = totalFavorCount + totalCommentCount + totalFansCount + t
    useStore().updataMsgNum(total)
    setBadge(total || -1)
  })
}

/** Shortly after the last of a flood of messages. */
export const countUnreadSoon = useDebounceFn(countUnread, 300, { maxWait: 2000 })
followLine(countUnreadSoon)
