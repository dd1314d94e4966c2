import { computed, ref } from 'vue'
import { toast } from '@/host/overlays'

/**
 * A password typed into boxes: `entry` is what they hold, `next` what the button does with it.
 * A new password is typed twice, a known one once.
 */
export function useTwicePassword(length: number, isKnown = () => false) {
  const entry = ref('')
  const first = ref('')
  const isSecond = computed(() => first.value !== '')

  function restart() {
    first.value = ''
    entry.value = ''
  }

  /** Answers the password once it is complete. */
  function next(): string | undefined {
    if (entry.value.length !== length) {
      toast(`请${isSecond.value ? '再次' : ''}输入${length}位数的密码`)
    } else if (isKnown() || entry.value === first.value) {
      return entry.value
    } else if (isSecond.value) {
      toast('两次输入密码不一致，请重新输入')
      restart()
    } else {
      first.value = entry.value
      entry.value = ''
    }
    return undefined
  }

  return { entry, isSecond, next, restart }
}
