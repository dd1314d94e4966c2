import { computed, ref, shallowRef, watch } from 'vue'
import { diaryDetail, homePageVideoList, squareVideoList, type DiaryPost } from '@/api/community'
import type { PageResult } from '@/api/model'
import { onAppEvent } from '@/common/events'
import { userId } from '@/common/profile'
import { choiceIn } from '@/common/query'
import { directRequest } from '@/config/request'
import { renew } from '@/composables/renew'
import { useReply } from '@/composables/useReply'
import { useFollowMarks } from '@/features/community/following'
import { useLikeMarks } from '@/features/community/liking'
import { asksForPatience, Failure, failureOf, ignoreFailure } from '@/host/failure'
import { onHide, onLoad, onShow, usePage, type QueryOf } from '@/host/pages'
import { getStored } from '@/host/storage'
import { feedItem, type VideoFeedItem } from './feedItem'

/** Ms for which the list must rest on another video before that one takes over. */
const settleTime = 300

/**
 * The feed is never interrupted by a toast or a sign-out: a refusal is a reply without a list, unless
 * the backend is only busy.
 */
async function ask<Reply>({ path }: { path: string }, params: object) {
  const { statusCode, data } = await directRequest('GET', path, { params })
  if (statusCode !== 200) throw new Failure('noAnswer', path)
  if (data?.msg && asksForPatience({ message: data.msg })) throw new Failure('refused', data.msg)
  return data?.data as Reply | undefined
}

/** What other people and pages may have changed of a post. */
function marksOf(post: DiaryPost) {
  const { isFollower, isLike, likeNum, isCollected, collectNum, commentNum } = post
  return { isFollower, isLike, likeNum, isCollected, collectNum, commentNum }
}

/** The videos, and which of them is the current one. */
export function useVideoFeed(query: QueryOf<'subPackages/community/videoLook'>) {
  const { id = '', type = '0', personId = '' } = query
  const source = choiceIn(query.source, [1, 2, 3])
  const { pageTimer } = usePage()

  const dataList = ref<VideoFeedItem[]>([])
  const isLoaded = ref(false)
  const failed = shallowRef<Failure>()
  /** Where the list rests; `k` follows it. */
  const inSight = ref(0)
  const isDragging = ref(false)
  const k = ref(0)
  const current = computed<VideoFeedItem | undefined>(() => dataList.value[k.value])
  let pageNum = 1

  async function squarePage(diaryId: string, page = 1) {
    const params = { diaryId, type, current: page, size: 10 }
    return (await ask<PageResult<DiaryPost>>(squareVideoList, params))?.records
  }

  const homeList = () =>
    ask<DiaryPost[]>(homePageVideoList, {
      id,
      type: source === 2 ? 1 : 2,
      count: 10000,
      personId: source === 1 ? userId() : personId,
    })

  /** Deleted ones stay in it: a page that was on its way must not bring them back. */
  const known = new Set<string>()

  function append(posts: readonly DiaryPost[] | '' | undefined, warmUp: VideoFeedItem['warmUp']) {
    const fresh = (posts || [])
      .filter((post) => !known.has(post.id) && known.add(post.id))
      .map(feedItem)
    const next = fresh[k.value + 1 - dataList.value.length]
    if (next) Object.assign(next, { isplay: true, warmUp })
    dataList.value.push(...fresh)
  }

  async function get() {
    failed.value = undefined
    try {
      const posts =
        source === 3 ? getStored('videolist') : await (source ? homeList() : squarePage(id))
      append(posts, { after: 50, lasts: 800 })
      isLoaded.value = true
    } catch (error) {
      failed.value = failureOf(error)
    }
  }
  onLoad(get)

  const { ask: getData } = useReply(async () => {
    const posts = await squarePage(dataList.value.at(-1)!.id, pageNum + 1)
    pageNum++
    append(posts, { after: 20, lasts: 1500 })
  })

  async function refresh(item: VideoFeedItem) {
    const before = marksOf(item)
    const post = await diaryDetail({ params: { id: item.id } }).catch(ignoreFailure)
    if (post) Object.assign(item, renew(marksOf(item), before, marksOf(post)))
  }

  const start = (item: VideoFeedItem) => Object.assign(item, { state: 'play', isShow: false })

  watch(current, (item, left) => {
    if (left) Object.assign(left, { state: 'stop', playIng: false, isplay: true, isShow: false })
    if (!item) return
    start(item)
    if (!left) return
    void refresh(item)
    if (!source && item === dataList.value.at(-1)) void getData()
  })

  watch([inSight, isDragging], ([index, isHeld], _, onChange) => {
    if (!isHeld && index !== k.value) onChange(pageTimer(settleTime, () => (k.value = index)))
  })

  function selectThisVideo(index: number) {
    k.value = inSight.value = Math.max(Math.min(index, dataList.value.length - 1), 0)
  }

  /** The one in sight stays so, or the next one takes its place. */
  function remove(fits: (item: VideoFeedItem) => boolean) {
    if (!dataList.value.some(fits)) return
    const goneBefore = dataList.value.slice(0, inSight.value).filter(fits).length
    dataList.value = dataList.value.filter((item) => !fits(item))
    selectThisVideo(inSight.value - goneBefore)
  }
  onAppEvent('post:removed', (gone) => remove(({ id: itemId }) => itemId === gone))
  if (!source) onAppEvent('person:hidden', (hidden) => remove((item) => item.issuedId === hidden))
  useFollowMarks((mark) => dataList.value.forEach(mark))
  useLikeMarks(1, (mark) => dataList.value.forEach(mark))

  onShow(() => current.value && void refresh(start(current.value)))
  onHide(() => {
    if (current.value) current.value.state = 'pause'
  })

  return { dataList, k, current, inSight, isDragging, isLoaded, failed, get }
}
