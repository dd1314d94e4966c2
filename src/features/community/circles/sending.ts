import { useThrottleFn } from '@vueuse/core'
import { $p } from '@/common/public'
import { useSubmit } from '@/composables/useSubmit'
import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'

/** A `useSubmit` that also ignores a tap within a second of the last one that it took. */
export function useSpacedSubmit(send: () => Promise<unknown>) {
  const { submit, submitting } = useSubmit(send)
  return { submit: useThrottleFn(() => submit(), 1000, false), submitting }
}

/**
 * Says something, and leaves the page once there was time to read it. Awaited in a submit, it keeps
 * the button from sending again meanwhile.
 */
export function useFarewell() {
  const { pageTimer, isInSight } = usePage()
  return async (text: string, ms: number, leave: () => unknown = $p.back) => {
    toast(text)
    await new Promise<void>((read) => pageTimer(ms, read))
    if (isInSight()) await leave()
  }
}
