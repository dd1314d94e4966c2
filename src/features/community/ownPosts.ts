import { diaryList, diaryRemove, diarySave, type NewPost } from '@/api/community'
import type { SportPost } from '@/api/sport'
import type { PageQuery } from '@/api/model'
import { emitAppEvent } from '@/common/events'
import { userId } from '@/common/profile'
import { findRecord, noteRecords } from '@/common/records'
import { useNoted } from '@/composables/useNoted'
import { setStored } from '@/host/storage'

const ownPosts = (page: PageQuery) => diaryList({ params: { ...page, issuedId: userId() } })

/** For a call that adds a post of the user. `isOpen`: the sheet from which it is sent. */
export const useNotedPosts = (isOpen?: () => boolean) =>
  useNoted(() => noteRecords(ownPosts, ({ id }) => id), isOpen)

export function usePublishPost() {
  const sendNoted = useNotedPosts()
  return async (post: NewPost | SportPost) => {
    await sendNoted((findNew) => diarySave(post, { whatBecame: async () => !!(await findNew()) }))
    setStored('addList', 1)
  }
}

/** Deletes a post of the user, also from whatever shows it. */
export async function removePost(id: string) {
  await diaryRemove(
    { id },
    { whatBecame: async () => !(await findRecord(ownPosts, (post) => post.id === id)) },
  )
  emitAppEvent('post:removed', id)
}
