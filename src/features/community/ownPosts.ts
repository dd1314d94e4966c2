import { diaryList, diaryRemove, diarySave, type NewPost } from '@/api/community'
import type { SportPost } from '@/api/sport'
import type { PageQuery } from '@/api/model'
import { emitAppEvent } from '@/common/events'
import { userId } from '@/common/profile'
import { countRecords, findRecord } from '@/common/records'
import { setStored } from '@/host/storage'

export const ownPosts = (page: PageQuery) => diaryList({ params: { ...page, issuedId: userId() } })

export async function publishPost(post: NewPost | SportPost) {
  const before = await countRecords(ownPosts)
  await diarySave(post, { whatBecame: async () => (await countRecords(ownPosts)) > before })
  setStored('addList', 1)
}

/** Deletes a post of the user, also from whatever shows it. */
export async function removePost(id: string) {
  await diaryRemove(
    { id },
    { whatBecame: async () => !(await findRecord(ownPosts, (post) => post.id === id)) },
  )
  emitAppEvent('post:removed', id)
}
