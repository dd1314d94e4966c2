import { computed, watch } from 'vue'
import { device } from './device'
import './lifecycle'

/** Px that the soft keyboard covers; 0 while it is closed. */
export const keyboardHeight = computed(() => device.keyboard)

/** What is typed into stays in sight above it. */
watch(
  keyboardHeight,
  (height) => height && document.activeElement?.scrollIntoView({ block: 'nearest' }),
  { flush: 'post' },
)

export function hideKeyboard() {
  ;(document.activeElement as HTMLElement | null)?.blur()
  device.keyboard = 0
}
