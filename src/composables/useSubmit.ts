import { ref } from 'vue'
import { refusalIn } from '@/common/refusal'
import { toast } from '@/host/overlays'

/** Without an answer, a tap would seem to do nothing. Everything else speaks for itself. */
export function tellFailure(failure: unknown) {
  // The login page opens by itself.
  const isSignedOut = (failure as { statusCode?: number }).statusCode === 401
  if (!refusalIn(failure) && !isSignedOut) toast('网络异常，请稍后重试')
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
    try {
      await send(...input)
    } catch (failure) {
      tellFailure(failure)
    } finally {
      submitting.value = false
    }
  }

  return { submit, submitting }
}
