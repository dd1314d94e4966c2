import { ref } from 'vue'
import { failureIn } from '@/host/failure'
import { toast } from '@/host/overlays'
import { countTapOnce } from '@/host/doubleTap'

/** Without an answer, a tap would seem to do nothing. Everything else speaks for itself. */
export function tellFailure(error: unknown): undefined {
  const failure = failureIn(error)
  if (!failure) toast('操作失败，请稍后重试')
  else if (failure.kind === 'noAnswer') toast('网络异常，请稍后重试')
}

/**
 * What a tap sends to the backend. Until that has ended, further taps do nothing; a failure ends
 * it too, and leaves the page as it was.
 */
export function useSubmit<Input extends unknown[]>(send: (...input: Input) => Promise<unknown>) {
  const submitting = ref(false)

  async function submit(...input: Input) {
    if (submitting.value) return
    submitting.value = true
    // The reply may be back before the second tap of a double tap.
    countTapOnce()
    try {
      await send(...input)
    } catch (error) {
      tellFailure(error)
    } finally {
      submitting.value = false
    }
  }

  return { submit, submitting }
}
