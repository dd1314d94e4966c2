import { computed, type Ref } from 'vue'
import { useSubmit } from '@/composables/useSubmit'
import type { Notice } from './room/notices'

interface Following {
  /** Undefined while it isn't known. */
  isFollow: Readonly<Ref<boolean | undefined>>
  /** Follows the coach or ends it, and reads again how it stands. */
  toggle: (follows: boolean) => Promise<unknown>
  notify: (notice: Notice) => void
}

/** The follow button of the live pages. Only ending it asks first. */
export function useFollowCoach({ isFollow, toggle, notify }: Following) {
  const { submit, submitting } = useSubmit(toggle)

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
