import { computed, ref } from 'vue'
import { collection, collectionCancel, isCollection as askCollection } from '@/api/action'
import { markOf, setMark } from '@/composables/marks'
import { ignoreFailure } from '@/host/failure'
import { onLoad } from '@/host/pages'

/** Whether the user has collected an action. Without an answer it counts as not collected. */
export function useCollected(commonId: string) {
  const about = `action ${commonId}`
  const saved = ref(false)
  const isCollection = computed(() => markOf(about, saved.value).isOn)

  onLoad(async () => {
    if (!commonId) return
    const reply = await askCollection({ params: { commonId } }).catch(ignoreFailure)
    saved.value = reply === true
  })

  const toggleCollection = () =>
    setMark(about, !isCollection.value, async (isOn) => {
      await (isOn ? collection : collectionCancel)({ commonId, type: 1 })
      saved.value = isOn
    })

  return { isCollection, toggleCollection }
}
