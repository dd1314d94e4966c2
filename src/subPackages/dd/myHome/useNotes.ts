import { computed } from 'vue'
import {
  delNotes,
  editNotes,
  likeNotes,
  oneInfo,
  otherList,
  topNotes,
  type MoodNote,
} from '@/api/driftNotes'
import { type Visibility, type PageQuery } from '@/api/model'
import { findRecord, toggleTo } from '@/common/records'
import { usePagedList } from '@/composables/usePagedList'
import { useSubmit } from '@/composables/useSubmit'
import { answered } from '@/host/failure'
import { chooseAction, toast } from '@/host/overlays'

/**
 * A home's mood notes, and what is done to them. A note changes in place once the backend agrees.
 * `askVisibility` opens the choice that `setQx` saves.
 */
export function useNotes(uid: string, askVisibility: (note: MoodNote) => void) {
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

  /** Answers whether the note didn't say so yet: it may have been read anew meanwhile. */
  async function toggle(note: MoodNote, mark: 'isLike' | 'isPinned', send: typeof likeNotes) {
    const { id } = note
    const wanted = !note[mark]
    await toggleTo(
      async () => answered(await oneInfo({ params: { id } }))[mark] === wanted,
      (once) => send({ id }, once),
    )
    const isNews = note[mark] !== wanted
    note[mark] = wanted
    return isNews
  }

  const { submit: getlikeInsert } = useSubmit(
    async (note: MoodNote) => {
      if (await toggle(note, 'isLike', likeNotes)) note.likesCount += note.isLike ? 1 : -1
    },
    { about: ({ id }) => id },
  )

  const { submit: pin } = useSubmit(
    async (note: MoodNote) => {
      await toggle(note, 'isPinned', topNotes)
      if (!note.isPinned) list.stepBack()
    },
    { about: ({ id }) => id },
  )

  const { submit: remove } = useSubmit(
    async ({ id }: MoodNote) => {
      const load = (page: PageQuery) => otherList({ params: { ...page, uid } })
      await delNotes(
        { id },
        { whatBecame: async () => !(await findRecord(load, (one) => one.id === id)) },
      )
      toast('删除成功')
      list.remove((note) => note.id === id)
      if (!list.items.value.length) void list.loadFirst()
    },
    { about: ({ id }) => id },
  )

  async function setQx(id: string, visibility: Visibility) {
    await editNotes({ id, visibility })
    list.update((note) => note.id === id && Object.assign(note, { visibility }))
  }

  async function actionSheel(note: MoodNote) {
    const choice = await chooseAction([note.isPinned ? '取消置顶' : '置顶', '权限设置', '删除'])
    await [pin, askVisibility, remove][choice]?.(note)
  }

  return { list, notes, getlikeInsert, actionSheel, setQx }
}
