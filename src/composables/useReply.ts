import { computed, ref, shallowRef } from 'vue'
import { answered, failureOf, type Failure } from '@/host/failure'
import { askOnLineBack } from '@/host/lineBack'

/**
 * One reply that a page shows. Ask when the page loads; `<my-retry :failed @retry="ask">` stands in
 * its place while it is missing. What is shown stays until a newer reply arrives, and only the
 * latest question counts. `reply` is undefined until then; 0, null and empty text are replies,
 * `false` is an expired login. What the page writes into `reply`, after a save for example, is newer
 * than any question before.
 */
export function useReply<Reply>(send: () => Promise<Reply | false>) {
  const shown = shallowRef<Reply>()
  /** Why the latest question has no reply. */
  const failed = shallowRef<Failure>()
  const loading = ref(false)
  let latest = 0
  const reply = computed({
    get: () => shown.value,
    set(written) {
      latest++
      loading.value = false
      shown.value = written
    },
  })

  async function ask() {
    const asked = ++latest
    failed.value = undefined
    loading.value = true
    try {
      const answer = answered(await send())
      if (asked === latest) shown.value = answer
    } catch (error) {
      const failure = failureOf(error)
      if (asked === latest) failed.value = failure
    }
    if (asked === latest) loading.value = false
  }

  askOnLineBack(failed, ask)
  return { reply, failed, loading, ask }
}
