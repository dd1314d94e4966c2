import { ref } from 'vue'
import { collection, collectionCancel, isCollection as askCollection } from '@/api/action'
import { useSubmit } from '@/composables/useSubmit'
import { ignoreFailure } from '@/host/failure'
import { onLoad } from '@/host/pages'

/** Whether the user has collected an action. Without an answer it counts as not collected. */
export function useCollected(commonId: string) {
  const isCollection = ref(false)

  onLoad(async () => {
    if (!commonId) return
    const reply = await askCollection({ params: { commonId } }).catch(ignoreFailure)
    isCollection.value = reply === true
  })

  const { submit: toggleCollection } = useSubmit(async () => {
    await (isCollection.value ? collectionCancel : collection)({ commonId, type: 1 })
    isCollection.value = !isCollection.value
  })

  return { isCollection, toggleCollection }
}
