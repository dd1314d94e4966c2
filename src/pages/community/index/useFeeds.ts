import { computed, reactive, ref, watch, type Ref } from 'vue'
import { getDaziGroup, type CircleInfo } from '@/api/circle'
import { diaryqList, diarySquareList, type DiaryPost } from '@/api/community'
import type { PageQuery } from '@/api/model'
import { onAppEvent } from '@/common/events'
import { usePagedList } from '@/composables/usePagedList'
import { useReply } from '@/composables/useReply'
import { usePostList } from '@/features/community/usePostList'
import { answered } from '@/host/failure'
import { onShow } from '@/host/pages'
import { getStored } from '@/host/storage'
import { codes, type TabCode } from './tabs'
import { getDateTimeFormat } from './timeLabel'

const paging = { size: 20, endToast: '没有更多数据了' }

/**
 * The tab's four lists: three of posts, and the circles with their categories. `cityCode` is the
 * district in which the phone is, once that is known.
 */
export function useFeeds(cityCode: Ref<string>) {
  /** The chosen category. Empty: all circles. */
  const typeIndex = ref('')

  const queryOf = (type: 0 | 1 | 2 | 3, page: PageQuery) => ({
    params: {
      ...page,
      type,
      groupId: typeIndex.value,
      cityCode: type === codes.city ? cityCode.value || getStored('cityCode') : '',
    },
  })

  /** Of the first tab's posts, which tell how long ago that was. */
  const releaseTimes = new Map<string, string>()
  function tellAge(post: DiaryPost) {
    post.releaseTime = getDateTimeFormat(releaseTimes.get(post.id) ?? post.releaseTime)
  }

  async function getdiarySquareList(type: 0 | 1 | 2, page: PageQuery) {
    const reply = answered(await diarySquareList(queryOf(type, page)))
    if (type === codes.follow) {
      for (const post of reply?.records ?? []) {
        releaseTimes.set(post.id, post.releaseTime)
        tellAge(post)
      }
    }
    return reply
  }

  function posts(type: 0 | 1 | 2) {
    const list = usePostList((page) => getdiarySquareList(type, page), paging)
    onAppEvent('person:hidden', (hidden) => list.remove(({ issuedId }) => issuedId === hidden))
    return reactive(list)
  }
  const circles = reactive(
    usePagedList<CircleInfo>((page) => diaryqList(queryOf(codes.circles, page)), paging),
  )
  onAppEvent('circle:changed', (change) =>
    circles.update((circle) => circle.id === change.id && Object.assign(circle, change)),
  )
  onAppEvent('circle:removed', (gone) => circles.remove(({ id }) => id === gone))

  const feeds = {
    [codes.follow]: posts(codes.follow),
    [codes.square]: posts(codes.square),
    [codes.city]: posts(codes.city),
    [codes.circles]: circles,
  }

  onShow(() => feeds[codes.follow].update(tellAge))
  watch(cityCode, feeds[codes.city].loadFirst)

  /** Two tabs have none. */
  const feedOf = (code: TabCode) =>
    code === codes.notes || code === codes.partners ? undefined : feeds[code]

  function loadAll() {
    for (const code of [codes.follow, codes.square, codes.circles]) void feeds[code].loadFirst()
    if (getStored('cityCode')) void feeds[codes.city].loadFirst()
  }

  function chooseCategory(id: string) {
    if (id !== typeIndex.value) circles.clear()
    typeIndex.value = id
    void circles.loadFirst()
  }

  const { reply: categories, ask: getDaziGroupFn } = useReply(async () => {
    const before = typeIndex.value
    const found = await getDaziGroup()
    if (found && typeIndex.value === before) chooseCategory(found[0]?.id ?? '')
    return found
  })
  const typelist = computed(() => categories.value ?? [])

  return { feeds, feedOf, loadAll, typelist, typeIndex, chooseCategory, getDaziGroupFn }
}
