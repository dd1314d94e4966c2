import type { DiaryPost } from '@/api/community'
import { onAppEvent } from '@/common/events'
import { useFollowMarks } from './following'

/** Keeps a loaded list true to what the user does with its posts anywhere in the app. */
export function usePostChanges(posts: () => DiaryPost[]) {
  useFollowMarks(posts)
  onAppEvent('post:changed', (change) => {
    for (const post of posts()) if (post.id === change.id) Object.assign(post, change)
  })
  onAppEvent('post:removed', (id) => {
    const place = posts().findIndex((post) => post.id === id)
    if (place >= 0) posts().splice(place, 1)
  })
}
