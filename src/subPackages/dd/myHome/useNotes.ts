import { computed, ref, shallowRef } from 'vue'
import {
  delNotes,
  editNotes,
  likeNotes,
  otherList,
  topNotes,
  type MoodNote,
  type MoodNoteVisibility,
} from '@/api/driftNotes'
import { usePagedList } from '@/composables/usePagedList'
import { useSubmit } from '@/composables/useSubmit'
import { answered } from '@/host/failure'
import { chooseAction, toast } from '@/host/overlays'

/** A home's mood notes, and what is done to them. A note changes in place once the backend agrees. */
export function useNotes(uid: string) {
  const list = usePagedList<MoodNote>(async (page) => {
    // Not `total`, which a note that came twice would reach too early.
    const { records, pages } = answered(await otherList({ params: { ...page, uid } }))
    return { records, pages }
  })
  /** Unpinning reorders the backend's pages, so that a later one may bring a note again. */
  const notes = computed(() =>
    list.items.value.filter(
      ({ id }, place, all) => all.findIndex((one) => one.id === id) === place,
    ),
  )

  const { submit: getlikeInsert } = useSubmit(async (note: MoodNote) => {
    await likeNotes({ id: note.id })
    note.isLike = !note.isLike
    note.likesCount += note.isLike ? 1 : -1
  })

  const { submit: pin } = useSubmit(async (note: MoodNote) => {
    await topNotes({ id: note.id })
    note.isPinned = !note.isPinned
    if (!note.isPinned) list.stepBack()
  })

  const { submit: remove } = useSubmit(async ({ id }: MoodNote) => {
    await delNotes({ id })
    toast('删除成功')
    list.remove((note) => note.id === id)
    if (!list.items.value.length) void list.loadFirst()
  })

  const chosen = shallowRef<MoodNote>()
  const showsVisibility = ref(false)

  function askVisibility(note: MoodNote) {
    chosen.value = note
    showsVisibility.value = true
  }

  const { submit: setQx } = useSubmit(async (visibility: MoodNoteVisibility) => {
    const note = chosen.value!
    await editNotes({ id: note.id, visibility })
    note.visibility = visibility
    showsVisibility.value = false
  })

  async function actionSheel(note: MoodNote) {
    const choice = await chooseAction([note.isPinned ? '取消置顶' : '置顶', '权限设置', '删除'])
    await [pin, askVisibility, remove][choice]?.(note)
  }

  return { list, notes, chosen, showsVisibility, getlikeInsert, actionSheel, setQx }
}
