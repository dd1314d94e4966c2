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
import { findRecord } from '@/common/records'
import { countWith, markOf, setMark, toggleTo } from '@/composables/marks'
import { usePagedList } from '@/composables/usePagedList'
import { useSubmit } from '@/composables/useSubmit'
import { answered } from '@/host/failure'
import { chooseAction, toast } from '@/host/overlays'

/**
 * A home's mood notes, and what is done to them. `askVisibility` opens the choice that `setQx` saves.
 */
export function useNotes(uid: string, askVisibility: (note: MoodNote) => void) {
  const list = usePagedList<MoodNote>(async (page) => {
    // Not `total`, which a note that came twice would reach too early.
    const { records, pages } = answered(await otherList({ params: { ...page, uid } }))
    return { records, pages }
  })

  function shown(note: MoodNote): MoodNote {
    const like = markOf(`isLike ${note.id}`, note.isLike, note.likesCount)
    const pin = markOf(`isPinned ${note.id}`, note.isPinned)
    return { ...note, isLike: like.isOn, likesCount: like.count, isPinned: pin.isOn }
  }
  /** Unpinning reorders the backend's pages, so that a later one may bring a note again. */
  const notes = computed(() =>
    list.items.value
      .filter(({ id }, place, all) => all.findIndex((one) => one.id === id) === place)
      .map(shown),
  )

  const toggle = (note: MoodNote, mark: 'isLike' | 'isPinned', send: typeof likeNotes) =>
    setMark(`${mark} ${note.id}`, !note[mark], async (isOn) => {
      const { id } = note
      await toggleTo(
        isOn,
        async () => answered(await oneInfo({ params: { id } }))[mark],
        (once) => send({ id }, once),
      )
      list.update((one) => {
        if (one.id !== id) return
        if (mark === 'isLike') one.likesCount = countWith(one.likesCount, one.isLike, isOn)
        one[mark] = isOn
      })
      if (mark === 'isPinned' && !isOn) list.stepBack()
    })
  const getlikeInsert = (note: MoodNote) => toggle(note, 'isLike', likeNotes)
  const pin = (note: MoodNote) => toggle(note, 'isPinned', topNotes)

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
