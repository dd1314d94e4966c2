import { computed, ref, shallowRef, type Ref } from 'vue'
import type { PageQuery, PageResult } from '@/api/model'
import { toast } from '@/host/overlays'
import { useShortPage } from '@/host/pages'

type Load<Item> = (page: PageQuery) => Promise<Partial<PageResult<Item>> | false>

/**
 * A list that grows page by page: `onLoad(loadFirst)`, `onReachBottom(loadNext)`. A page that
 * failed is asked for again, and replies to an older search are dropped.
 */
export function usePagedList<Item>(
  load: Load<Item>,
  {
    size = 10,
    /** Said when there is nothing more to load. */
    endToast = '',
  } = {},
) {
  const items = ref([]) as Ref<Item[]>
  const total = ref(0)
  const ended = ref(false)
  const failed = ref(false)
  /** The search whose reply is awaited. */
  const waitingFor = shallowRef<symbol>()
  /** The first page has arrived at least once. */
  const loaded = ref(false)
  const goOnIfShort = useShortPage()
  let search = Symbol()
  let page = 0

  async function ask(next: number) {
    const asked = search
    waitingFor.value = asked
    failed.value = false
    try {
      const reply = await load({ current: next, size })
      if (asked !== search || !reply) return
      take(next, reply)
    } catch {
      failed.value = asked === search
      return
    } finally {
      if (waitingFor.value === asked) waitingFor.value = undefined
    }
    if (!ended.value) void goOnIfShort()
  }

  function take(next: number, { records = [], total: all, pages }: Partial<PageResult<Item>>) {
    page = next
    items.value = next === 1 ? records : [...items.value, ...records]
    total.value = all ?? items.value.length
    ended.value =
      !records.length ||
      (pages !== undefined && next >= pages) ||
      (all !== undefined && items.value.length >= all)
    loaded.value = true
  }

  return {
    items,
    total,
    ended,
    failed,
    loaded,
    loading: computed(() => waitingFor.value !== undefined),
    isEmpty: computed(() => loaded.value && !items.value.length),
    /** Begins anew; what is shown stays until the reply arrives. */
    loadFirst() {
      search = Symbol()
      // Also what is asked for after a failure begins there.
      page = 0
      ended.value = false
      return ask(1)
    },
    /** Empties the list; a reply on its way is dropped. */
    clear() {
      search = Symbol()
      waitingFor.value = undefined
      page = 0
      items.value = []
      ended.value = false
      loaded.value = false
    },
    async loadNext() {
      if (waitingFor.value) return
      if (!ended.value) return ask(page + 1)
      if (endToast) toast(endToast)
    },
  }
}
