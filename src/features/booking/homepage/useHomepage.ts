import { diaryList } from '@/api/community'
import { usePostList } from '@/features/community/usePostList'
import { useSubmit } from '@/composables/useSubmit'
import { setFollowing } from '@/features/community/following'
import { push, usePage, type Queries, type QueryOf } from '@/host/pages'

export const noMotto = '这个人很懒哦，什么都没写~'

export const usePostsOf = (issuedId: string) =>
  usePostList((page) => diaryList({ params: { ...page, issuedId } }), {
    endToast: '没有更多数据了',
  })

/** What a coach's and a user's homepage both do. `reload` asks for the person again. */
export function useHomepage(
  query: QueryOf<'subPackages/coachOrUser/userInfo'>,
  reload: () => Promise<unknown>,
) {
  const { back } = usePage()
  const id = query.id ?? ''

  const posts = usePostsOf(id)

  // The same call follows and unfollows: no tap counts until the button shows the new state.
  const { submit: follow } = useSubmit(async (follows: boolean) => {
    await setFollowing(id, follows)
    await reload()
  })

  /** The private chat that led here is gone back to, not opened a second time. */
  const toIM = (chat: Queries['subPackages/im/imContent']) =>
    query.source === 'im' && query.conversationType === '1'
      ? back()
      : push('subPackages/im/imContent', chat)

  return { id, posts, follow, toIM }
}

export type Posts = ReturnType<typeof usePostsOf>
