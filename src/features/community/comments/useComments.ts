import { reactive, ref, watch } from 'vue'
import { commentList, type CommentThread, type DiaryPost, type PostComment } from '@/api/community'
import { emitAppEvent } from '@/common/events'
import { usePagedList } from '@/composables/usePagedList'
import { removeComment, sendComment } from './sendComment'

const firstReplies = 3
const moreReplies = 10

/** The comments of a post, whose `commentNum` it keeps true. */
export function useComments(info: () => DiaryPost) {
  const commentSize = ref(0)
  /** Thread → how many of its replies are shown. */
  const unfolded = reactive(new Map<string, number>())

  function count(post: DiaryPost, size: number) {
    post.commentNum = size
    emitAppEvent('post:changed', { id: post.id, commentNum: size })
    if (post.id === info().id) commentSize.value = size
  }

  const list = usePagedList<CommentThread>(
    async (page) => {
      const post = info()
      const reply = await commentList({ params: { diaryId: post.id, ...page } })
      if (reply) count(post, reply.commentSize)
      return reply
    },
    { idOf: ({ id }) => id },
  )

  watch(
    () => info().id,
    (id) => {
      list.clear()
      unfolded.clear()
      commentSize.value = info().commentNum ?? 0
      if (id) void list.loadFirst()
    },
    { immediate: true },
  )

  const maxNum = ({ id }: CommentThread) => unfolded.get(id) ?? firstReplies

  return {
    list,
    commentSize,
    maxNum,
    showMoreList: (thread: CommentThread) => unfolded.set(thread.id, maxNum(thread) + moreReplies),

    /** A comment on the post, or a reply to one of its comments. */
    async send(content: string, answered?: PostComment) {
      const diaryId = info().id
      if (answered) {
        const { id: commentedItemId, mainCommentId } = answered
        await sendComment({ diaryId, isParent: 1, commentedItemId, mainCommentId, content })
        // A reply stands last in its thread, and its writer wants to see it there.
        unfolded.set(mainCommentId, Infinity)
      } else {
        await sendComment({ diaryId, isParent: 0, content })
      }
      void list.loadFirst()
    },

    async remove(comment: PostComment) {
      const { id, mainCommentId } = comment
      const post = info()
      await removeComment(post.id, comment)
      const thread = list.items.value.find((main) => main.id === mainCommentId)
      if (!thread) return
      if (thread.id === id) {
        list.remove((main) => main === thread)
        if (!list.items.value.length) void list.loadFirst()
      } else {
        thread.childrenList = thread.childrenList.filter((reply) => reply.id !== id)
        thread.totalNum--
      }
      const gone = thread.id === id ? thread.totalNum + 1 : 1
      count(post, Math.max(commentSize.value - gone, 0))
    },
  }
}
