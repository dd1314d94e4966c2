import { computed } from 'vue'
import { device } from './device'
import './lifecycle'

/** Px that the soft keyboard covers; 0 while it is closed. */
export const keyboardHeight = computed(() => device.keyboard)

export function hideKeyboard() {
  ;(document.activeElement as HTMLElement | null)?.blur()
  device.keyboard = 0
}
