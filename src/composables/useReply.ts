import { ref, shallowRef } from 'vue'
import { ignoreFailure } from '@/host/failure'

/**
 * One reply that a page shows. Ask when the page loads; while `failed`, offer to ask again. What is
 * shown stays until a newer reply arrives.
 */
export function useReply<Reply>(send: () => Promise<Reply | false>) {
  const reply = shallowRef<Reply>()
  const failed = ref(false)

  async function ask() {
    failed.value = false
    const answer = await send().catch(ignoreFailure)
    if (answer) reply.value = answer
    else failed.value = true
  }
  return { reply, failed, ask }
}
