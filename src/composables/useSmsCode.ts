import { computed, ref } from 'vue'
import { sendValidate } from '@/api/account'
import { failureIn, ignoreFailure } from '@/host/failure'
import { usePage } from '@/host/pages'
import { tellFailure } from './useSubmit'

/** Seconds until another code may be asked for. */
const pause = 60

/** Sends codes by SMS. */
export function useSmsCode() {
  const { pageInterval } = usePage()
  const id = ref('')
  const secondsLeft = ref(0)
  const state = ref<'asked' | 'sent' | 'failed'>('asked')
  let stop: () => void = () => undefined
  /** What is on its way. */
  let request: { phone: string; reply: ReturnType<typeof sendValidate> } | undefined

  function countDown() {
    stop()
    const end = Date.now() + pause * 1000
    secondsLeft.value = pause
    stop = pageInterval(250, () => {
      secondsLeft.value = Math.max(Math.ceil((end - Date.now()) / 1000), 0)
      if (!secondsLeft.value) stop()
    })
  }

  /**
   * Does nothing while one is on its way to this number; one to another number no longer counts.
   * Answers whether a code was sent.
   */
  async function send(phone: string) {
    if (request?.phone === phone) return false
    const mine = (request = { phone, reply: sendValidate({ phone }) })
    state.value = 'asked'
    try {
      const sent = await mine.reply
      if (mine !== request) return false
      id.value = sent.id
      state.value = 'sent'
      return true
    } catch (error) {
      const failure = failureIn(error)
      if (mine !== request) return false
      state.value = 'failed'
      if (failure && failure.kind !== 'refused') tellFailure(failure)
      // No code is on its way: the user may try again at once.
      stop()
      secondsLeft.value = 0
      return false
    } finally {
      if (mine === request) request = undefined
    }
  }

  /** Sends another code once the countdown is over, and starts it again. */
  async function resend(phone: string) {
    if (secondsLeft.value || !(await send(phone))) return false
    countDown()
    return true
  }

  /**
   * Names the last code that was sent: the backend wants it back together with the digits. The SMS may
   * arrive first, and the phone fill them in by itself.
   */
  async function sentId() {
    const sent = await request?.reply.catch(ignoreFailure)
    return sent?.id ?? id.value
  }

  return {
    sentId,
    isSent: computed(() => Boolean(id.value)),
    secondsLeft,
    isCounting: computed(() => secondsLeft.value > 0),
    /** What to say of the last code that was asked for, unless it was sent. */
    unsent: computed(
      () => ({ asked: '正在发送验证码…', sent: '', failed: '验证码未能发送，请重发' })[state.value],
    ),
    sendFailed: computed(() => state.value === 'failed'),
    send,
    resend,
    countDown,
  }
}
