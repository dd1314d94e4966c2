import { computed, ref, watch } from 'vue'
import type { LiveRoomState } from '@/api/live'
import { onAppEvent } from '@/common/events'
import { useSubmit } from '@/composables/useSubmit'
import type { Notice } from './room/notices'

interface Following {
  coachId: string
  /** How the backend last said that it stands. Undefined while it isn't known. */
  state: () => Pick<LiveRoomState, 'isFollow'> | undefined
  /** Follows the coach or ends it. Everybody who shows it is told with 'follow:changed'. */
  toggle: (follows: boolean) => Promise<unknown>
  notify: (notice: Notice) => void
}

/** The follow button of the live pages. Only ending it asks first. */
export function useFollowCoach({ coachId, state, toggle, notify }: Following) {
  const { submit, submitting } = useSubmit(toggle)

  const isFollow = ref<boolean>()
  watch(state, (read) => (isFollow.value = read && Boolean(read.isFollow)), { immediate: true })
  onAppEvent('follow:changed', (personId, follows) => {
    if (personId === coachId) isFollow.value = follows
  })

  const followStr = computed(() => {
    if (isFollow.value === undefined) return ''
    return isFollow.value ? '已关注' : '关注'
  })

  function toFollow() {
    if (submitting.value) return
    if (!isFollow.value) return void submit(true)
    notify({
      text: '确定不再关注该用户',
      cancelText: '取消',
      confirmText: '同意',
      act: () => void submit(false),
    })
  }

  return { followStr, toFollow }
}
