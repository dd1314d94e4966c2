import { computed, type Ref } from 'vue'
import { diaryList } from '@/api/community'
import { onAppEvent } from '@/common/events'
import { countWith } from '@/composables/marks'
import { usePostList } from '@/features/community/usePostList'
import { isFollowed, setFollowing } from '@/features/community/following'
import { push, usePage, type Queries, type QueryOf } from '@/host/pages'

export const noMotto = '这个人很懒哦，什么都没写~'

export const usePostsOf = (issuedId: string) =>
  usePostList((page) => diaryList({ params: { ...page, issuedId } }), {
    endToast: '没有更多数据了',
  })

/** What a coach's and a user's homepage both do. `reload` asks for the `person` again. */
export function useHomepage(
  query: QueryOf<'subPackages/coachOrUser/userInfo'>,
  person: Ref<{ isFollower: boolean; fans: number } | undefined>,
  reload: () => Promise<unknown>,
) {
  const { back } = usePage()
  const id = query.id ?? ''

  const posts = usePostsOf(id)

  const isFollower = computed(() => isFollowed(id, Boolean(person.value?.isFollower)))
  const fansWith = (follows: boolean) =>
    countWith(person.value?.fans ?? 0, Boolean(person.value?.isFollower), follows)
  const fans = computed(() => fansWith(isFollower.value))
  onAppEvent('follow:changed', (personId, follows) => {
    if (personId !== id || !person.value) return
    person.value = { ...person.value, fans: fansWith(follows), isFollower: follows }
  })
  async function follow(follows: boolean) {
    if (await setFollowing(id, follows)) await reload()
  }

  /** The private chat that led here is gone back to, not opened a second time. */
  const toIM = (chat: Queries['subPackages/im/imContent']) =>
    query.source === 'im' && query.conversationType === '1'
      ? back()
      : push('subPackages/im/imContent', chat)

  return { id, posts, isFollower, fans, follow, toIM }
}

export type Posts = ReturnType<typeof usePostsOf>
