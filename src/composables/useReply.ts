import { ref, shallowRef } from 'vue'
import { answered, failureOf, type Failure } from '@/host/failure'

/**
 * One reply that a page shows. Ask when the page loads; `<my-retry :failed @retry="ask">` stands in
 * its place while it is missing. What is shown stays until a newer reply arrives, and only the
 * latest question counts. `reply` is undefined until then; 0, null and empty text are replies,
 * `false` is an expired login.
 */
export function useReply<Reply>(send: () => Promise<Reply | false>) {
  const reply = shallowRef<Reply>()
  /** Why the latest question has no reply. */
  const failed = shallowRef<Failure>()
  const loading = ref(false)
  let latest = 0

  async function ask() {
    const asked = ++latest
    failed.value = undefined
    loading.value = true
    try {
      const answer = answered(await send())
      if (asked === latest) reply.value = answer
    } catch (error) {
      const failure = failureOf(error)
      if (asked === latest) failed.value = failure
    }
    if (asked === latest) loading.value = false
  }
  return { reply, failed, loading, ask }
}
