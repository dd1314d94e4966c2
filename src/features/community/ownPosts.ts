import {
  diaryDetail,
  diaryList,
  diaryPin,
  diaryRemove,
  diarySave,
  type DiaryPost,
  type NewPost,
} from '@/api/community'
import type { SportPost } from '@/api/sport'
import type { PageQuery } from '@/api/model'
import { emitAppEvent } from '@/common/events'
import { userId } from '@/common/profile'
import { findRecord, noteRecords } from '@/common/records'
import { markOf, setMark, toggleTo } from '@/composables/marks'
import { useNoted } from '@/composables/useNoted'
import { answered } from '@/host/failure'
import { setStored } from '@/host/storage'

const ownPosts = (page: PageQuery) => diaryList({ params: { ...page, issuedId: userId() } })

/** For a call that adds a post of the user. `isOpen`: the sheet from which it is sent. */
export const useNotedPosts = (isOpen?: () => boolean) =>
  useNoted(() => noteRecords(ownPosts, ({ id }) => id), isOpen)

export function usePublishPost() {
  const sendNoted = useNotedPosts()
  return async (post: NewPost | SportPost) => {
    await sendNoted(({ once }) => diarySave(post, once))
    setStored('addList', 1)
  }
}

type Pinnable = Pick<DiaryPost, 'id' | 'isPinned'>
const aboutPin = ({ id }: Pinnable) => `pin ${id}`
export const isOnTop = (post: Pinnable) => markOf(aboutPin(post), Boolean(post.isPinned)).isOn

/** Puts a post of the user on top of their homepage, or takes it down from there. */
export const togglePin = (post: Pinnable) =>
  setMark(aboutPin(post), !isOnTop(post), async (isPinned) => {
    const { id } = post
    await toggleTo(
      isPinned,
      async () => Boolean(answered(await diaryDetail({ params: { id } })).isPinned),
      (once) => diaryPin({ id }, once),
    )
    emitAppEvent('post:changed', { id, isPinned })
  })

/** Deletes a post of the user, also from whatever shows it. */
export async function removePost(id: string) {
  await diaryRemove(
    { id },
    { whatBecame: async () => !(await findRecord(ownPosts, (post) => post.id === id)) },
  )
  emitAppEvent('post:removed', id)
}
