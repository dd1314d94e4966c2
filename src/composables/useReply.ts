import { ref, shallowRef } from 'vue'
import { ignoreFailure } from '@/host/failure'

/**
 * One reply that a page shows. Ask when the page loads; while `failed`, offer to ask again. What is
 * shown stays until a newer reply arrives, and only the latest question counts. `reply` is
 * undefined until then; 0, null and empty text are replies, `false` is an expired login.
 */
export function useReply<Reply>(send: () => Promise<Reply | false>) {
  const reply = shallowRef<Reply>()
  const failed = ref(false)
  const loading = ref(false)
  let latest = 0

  async function ask() {
    const asked = ++latest
    failed.value = false
    loading.value = true
    let answer: Reply | false = false
    try {
      answer = await send()
    } catch (error) {
      ignoreFailure(error)
    }
    if (asked !== latest) return
    loading.value = false
    if (answer === false) failed.value = true
    else reply.value = answer
  }
  return { reply, failed, loading, ask }
}
