import { reactive, ref, watch } from 'vue'
import { commentList, type CommentThread, type DiaryPost, type PostComment } from '@/api/community'
import { role, type PageQuery } from '@/api/model'
import { timeText } from '@/common/beijing'
import { emitAppEvent } from '@/common/events'
import { storedUser, userId } from '@/common/profile'
import { findRecord } from '@/common/records'
import { usePagedList } from '@/composables/usePagedList'
import { answered, ignoreFailure } from '@/host/failure'
import { onLineBack } from '@/host/lineBack'
import { useLikeMarks } from '../liking'
import { isMe } from '../openPerson'
import { removeComment, sendComment } from './sendComment'

const size = 10
const firstReplies = 3
const moreReplies = 10

/** The comments of a post, whose `commentNum` it keeps true. */
export function useComments(info: () => DiaryPost) {
  const commentSize = ref(0)
  /** Thread → how many of its replies are shown. */
  const unfolded = reactive(new Map<string, number>())
  /** Every comment that was read, by its id: what is sent next is none of them. */
  const known = new Set<string>()
  /** The latest reading. Until it has ended, the user's last comment isn't among them. */
  let reading = Promise.resolve()

  function count(post: DiaryPost, size: number) {
    post.commentNum = size
    emitAppEvent('post:changed', { id: post.id, commentNum: size })
    if (post.id === info().id) commentSize.value = size
  }

  async function read(page: PageQuery) {
    const post = info()
    const reply = await commentList({ params: { diaryId: post.id, ...page } })
    if (!reply) return reply
    count(post, reply.commentSize)
    for (const thread of reply.records)
      for (const { id } of [thread, ...thread.childrenList]) known.add(id)
    return reply
  }
  const list = usePagedList<CommentThread>(read, { size, idOf: ({ id }) => id })
  useLikeMarks(0, (mark) => list.update((thread) => [thread, ...thread.childrenList].forEach(mark)))

  async function readThread(threadId: string) {
    const isIt = ({ id }: CommentThread) => id === threadId
    const place = list.items.value.findIndex(isIt)
    if (place < 0) return
    const page = await read({ current: Math.floor(place / size) + 1, size })
    // Others may have moved it to another page.
    const thread = (page && page.records.find(isIt)) ?? (await findRecord(read, isIt))
    if (thread) list.update((shown) => isIt(shown) && Object.assign(shown, thread))
  }

  async function readNewest() {
    const post = info().id
    const page = answered(await read({ current: 1, size }))
    if (post !== info().id) return
    const shown = new Set(list.items.value.map(({ id }) => id))
    const fresh = page.records.filter(({ id }) => !shown.has(id))
    // There may be more of them than a page holds, or nothing else.
    if (fresh.length === page.records.length) return list.loadFirst()
    list.items.value = [...fresh, ...list.items.value.filter(({ id }) => id)]
  }

  /** Where the user's last comment waits for its id: in a thread, or, with empty text, above them. */
  let ownPlace: string | undefined

  /** Reads only that place: who is far down in a long list stays there. */
  async function readOwn() {
    if (ownPlace === undefined) return
    try {
      await (ownPlace ? readThread(ownPlace) : readNewest())
      ownPlace = undefined
    } catch (error) {
      ignoreFailure(error)
    }
  }
  onLineBack(() => void (reading = readOwn()))

  watch(
    () => info().id,
    (id) => {
      list.clear()
      unfolded.clear()
      commentSize.value = info().commentNum ?? 0
      ownPlace = undefined
      if (id) reading = list.loadFirst()
    },
    { immediate: true },
  )

  /** What the user has written stands there at once. The next reading brings its id. */
  function showOwn(content: string, mainCommentId = '') {
    const { items } = list
    const { name, avatar = '', appRole = role.user } = storedUser()
    const { issuedId: userItemId } = info()
    const own: PostComment = {
      id: '',
      mainCommentId,
      content,
      userId: userId(),
      userName: name ?? '',
      avatar,
      appRole,
      cityCode: '',
      isAuthor: isMe(userItemId),
      userItemId,
      commentDate: timeText(),
      isLike: false,
      likeNum: 0,
    }
    if (mainCommentId) {
      items.value.find(({ id }) => id === mainCommentId)?.childrenList.push(own)
      // A reply stands last in its thread, and its writer wants to see it there.
      unfolded.set(mainCommentId, Infinity)
    } else {
      items.value = [{ ...own, childrenList: [], totalNum: 0 }, ...items.value]
    }
    count(info(), commentSize.value + 1)
  }

  const maxNum = ({ id }: CommentThread) => unfolded.get(id) ?? firstReplies

  return {
    list,
    commentSize,
    maxNum,
    showMoreList: (thread: CommentThread) => unfolded.set(thread.id, maxNum(thread) + moreReplies),

    /** A comment on the post, or a reply to one of its comments. */
    async send(content: string, comment?: PostComment) {
      const diaryId = info().id
      await reading
      // One that is still without its id would keep none.
      await readOwn()
      const before = new Set(known)
      if (comment) {
        const { id: commentedItemId, mainCommentId } = comment
        await sendComment({ diaryId, isParent: 1, commentedItemId, mainCommentId, content }, before)
      } else {
        await sendComment({ diaryId, isParent: 0, content }, before)
      }
      // Another post may be in sight by now.
      if (diaryId !== info().id) return
      ownPlace = comment?.mainCommentId ?? ''
      showOwn(content, ownPlace)
      reading = readOwn()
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
