import { computed } from 'vue'
import { collection, collectionCancel, isCollection as askCollection } from '@/api/action'
import { markOf, setMark } from '@/composables/marks'
import { useReply } from '@/composables/useReply'
import { onLoad } from '@/host/pages'

/** Whether the user has collected an action. Without an answer it counts as not collected. */
export function useCollected(commonId: string) {
  const about = `action ${commonId}`
  // Wrapped, since a bare `false` would count as a failure.
  const { reply: saved, ask } = useReply(async () => ({
    isCollected: await askCollection({ params: { commonId } }),
  }))
  const isCollection = computed(() => markOf(about, saved.value?.isCollected === true).isOn)
  onLoad(() => commonId && ask())

  const toggleCollection = () =>
    setMark(about, !isCollection.value, async (isOn) => {
      await (isOn ? collection : collectionCancel)({ commonId, type: 1 })
      saved.value = { isCollected: isOn }
    })

  return { isCollection, toggleCollection }
}
