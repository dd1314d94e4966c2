import { computed, type Ref } from 'vue'
import type { LiveRoomState } from '@/api/live'
import { onAppEvent } from '@/common/events'
import { isFollowed } from '@/features/community/following'
import type { Notice } from './room/notices'

export type Following = Pick<LiveRoomState, 'isFollow'>

interface FollowButton {
  coachId: string
  /**
   * How it stands; undefined while it isn't known. What the user does is written here, as newer than
   * any question before: `useReply` answers such a record.
   */
  following: Ref<Following | undefined>
  /** Follows the coach or ends it. Everybody who shows it is told with 'follow:changed'. */
  toggle: (follows: boolean) => Promise<unknown>
  notify: (notice: Notice) => void
}

/** The follow button of the live pages. Only ending it asks first. */
export function useFollowCoach({ coachId, following, toggle, notify }: FollowButton) {
  onAppEvent('follow:changed', (personId, follows) => {
    if (personId === coachId) following.value = { isFollow: follows }
  })

  const followStr = computed(() => {
    if (!following.value) return ''
    return isFollowed(coachId, Boolean(following.value.isFollow)) ? '已关注' : '关注'
  })

  function toFollow() {
    if (followStr.value === '关注') return void toggle(true)
    notify({
      text: '确定不再关注该用户',
      cancelText: '取消',
      confirmText: '同意',
      act: () => void toggle(false),
    })
  }

  return { followStr, toFollow }
}
