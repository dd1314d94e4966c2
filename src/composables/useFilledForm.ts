import { reactive, watch } from 'vue'
import { useReply } from './useReply'

/**
 * A form that can be used before what was saved last has arrived. A field that the user has set by
 * then is theirs: the reply fills only the others, with what it knows of them.
 */
export function useFilledForm<Form extends object>(
  empty: Form,
  ask: () => Promise<Partial<Form> | false>,
) {
  const fields = reactive(empty) as Form
  const set = new Set<PropertyKey>()

  /** Whatever the page writes here counts as set by the user. */
  const form = new Proxy(fields, {
    set(_, field, value) {
      set.add(field)
      return Reflect.set(fields, field, value)
    },
  })

  const { reply, ...rest } = useReply(ask)
  watch(
    reply,
    (saved = {}) => {
      const open = Object.entries(saved).filter(
        ([field, value]) => field in fields && !set.has(field) && value != null,
      )
      Object.assign(fields, Object.fromEntries(open))
    },
    { flush: 'sync' },
  )

  return { form, ...rest }
}
