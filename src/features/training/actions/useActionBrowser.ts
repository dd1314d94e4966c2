import { computed, reactive, ref } from 'vue'
import { getActionInfo, getActionType, type ActionCard } from '@/api/action'
import { usePagedList } from '@/composables/usePagedList'
import { useReply } from '@/composables/useReply'

export const places = ['居家', '健身房'] as const

/** The library's actions by place and body part, shown by `<ActionBrowser>`. */
export function useActionBrowser(place: () => (typeof places)[number] | undefined) {
  const parts = useReply(() => getActionType())
  const cate = computed(() => parts.reply.value ?? [])
  const cateIndex = ref(0)

  const list = usePagedList<ActionCard>(
    async (page) => {
      const typeId = cate.value.at(cateIndex.value)?.id
      if (!typeId) return null
      return getActionInfo({ params: { ...page, typeId, groupTag: place() ?? '' } })
    },
    { size: 15 },
  )

  async function open() {
    await parts.ask()
    await list.loadFirst()
  }

  function choosePart(index: number) {
    if (index !== cateIndex.value) list.clear()
    cateIndex.value = index
    return list.loadFirst()
  }

  return reactive({ parts, cate, cateIndex, list, open, choosePart })
}

export type Browser = ReturnType<typeof useActionBrowser>
