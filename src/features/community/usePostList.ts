import type { DiaryPost } from '@/api/community'
import { onAppEvent } from '@/common/events'
import { usePagedList, type LoadPage, type Paging } from '@/composables/usePagedList'
import { useFollowMarks } from './following'
import { useLikeMarks } from './liking'

/** A paged list that stays true to what the user does with its posts anywhere in the app. */
export function usePostList(load: LoadPage<DiaryPost>, paging?: Paging<DiaryPost>) {
  const list = usePagedList(load, { ...paging, idOf: ({ id }) => id })
  useFollowMarks(list.update)
  useLikeMarks(1, list.update)
  onAppEvent('post:changed', (change) =>
    list.update((post) => post.id === change.id && Object.assign(post, change)),
  )
  onAppEvent('post:removed', (gone) => list.remove(({ id }) => id === gone))
  return list
}
