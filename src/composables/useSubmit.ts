import { ref } from 'vue'
import { refusalIn } from '@/common/refusal'
import { toast } from '@/host/overlays'

/** The login has expired: the login page opens by itself. */
const isSignedOut = (failure: unknown) => (failure as { statusCode?: number }).statusCode === 401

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
      // A refusal has been shown. Without an answer, a tap would seem to do nothing.
      if (!refusalIn(failure) && !isSignedOut(failure)) toast('网络异常，请稍后重试')
    } finally {
      submitting.value = false
    }
  }

  return { submit, submitting }
}
