import { useThrottleFn } from '@vueuse/core'
import { useSubmit } from '@/composables/useSubmit'

/** A `useSubmit` that also ignores a tap within a second of the last one that it took. */
export function useSpacedSubmit(send: () => Promise<unknown>) {
  const { submit, submitting } = useSubmit(send)
  return { submit: useThrottleFn(() => submit(), 1000, false), submitting }
}
