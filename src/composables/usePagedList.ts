import { computed, ref, shallowRef, type Ref } from 'vue'
import type { PageQuery, PageResult } from '@/api/model'
import { answered, failureOf, type Failure } from '@/host/failure'
import { askOnLineBack } from '@/host/lineBack'
import { toast } from '@/host/overlays'
import { useShortPage } from '@/host/pages'
import { copyOf, renewRows } from './renew'

/** `false` is an expired login, and fails like any call. Null is a page without rows. */
export type LoadPage<Item> = (page: PageQuery) => Promise<Partial<PageResult<Item>> | null | false>

export interface Paging<Item> {
  size?: number
  /** Said when there is nothing more to load. */
  endToast?: string
  /** Only a page without rows ends the list, whatever `total` and `pages` say. */
  untilEmpty?: boolean
  /** Where new rows come first, they push known ones onto the next page: those stand only once. */
  idOf?: (item: Item) => string
}

/**
 * A list that grows page by page: `onLoad(loadFirst)`, `onReachBottom(loadNext)`, shown by
 * `<my-list>`. A page that failed is asked for again, and replies to an older search are dropped.
 * What the user does to rows while a reply is awaited is laid over it: it may not know of that yet.
 */
export function usePagedList<Item>(
  load: LoadPage<Item>,
  { size = 10, endToast, untilEmpty, idOf }: Paging<Item> = {},
) {
  const items = ref([]) as Ref<Item[]>
  const total = ref(0)
  const ended = ref(false)
  /** Why the latest page did not come. */
  const failed = shallowRef<Failure>()
  /** The search whose reply is awaited. */
  const waitingFor = shallowRef<symbol>()
  /** The first page has arrived at least once. */
  const loaded = ref(false)
  const goOnIfShort = useShortPage()
  let search = Symbol()
  /** Where the backend's list goes on: the end of the last page, less the rows removed since. */
  const offset = ref(0)
  /** The rows as they were when the awaited reply was asked for, and what befell them since. */
  let before: Item[] = []
  let since: ((rows: Item[]) => Item[])[] = []
  /** How many rows have moved up since, past the end of the awaited page. */
  let movedUp = 0
  let awaitedFrom = 0

  async function ask(from: number): Promise<void> {
    const next = Math.floor(from / size) + 1
    const asked = search
    waitingFor.value = asked
    failed.value = undefined
    before = from ? [] : copyOf(items.value)
    since = []
    movedUp = 0
    awaitedFrom = from
    try {
      const reply = await load({ current: next, size })
      if (asked !== search) return
      take(next, from, answered(reply) ?? {})
    } catch (error) {
      const failure = failureOf(error)
      if (asked === search) failed.value = failure
      return
    } finally {
      if (waitingFor.value === asked) waitingFor.value = undefined
    }
    if (ended.value) return
    // The few rows that moved up into a known page are too little to scroll on.
    if (from % size) return ask(offset.value)
    void goOnIfShort()
  }

  function unknownAmong(records: Item[]) {
    if (!idOf) return records
    const known = new Set(items.value.map(idOf))
    return records.filter((item) => !known.has(idOf(item)))
  }

  function take(next: number, from: number, reply: Partial<PageResult<Item>>) {
    const records = reply.records ?? []
    const asked = records.slice(from % size)
    const fresh = since.reduce((rows, change) => change(rows), asked)
    // Rows that it still holds, but the backend doesn't, were counted.
    offset.value = next * size - (asked.length - fresh.length) - movedUp
    items.value = from
      ? [...items.value, ...unknownAmong(fresh)]
      : renewRows(items.value, before, fresh)
    total.value = reply.total ?? items.value.length
    const isLast =
      next >= (reply.pages ?? Infinity) || items.value.length >= (reply.total ?? Infinity)
    ended.value = !records.length || (isLast && !untilEmpty)
    loaded.value = true
  }

  /** The rows after `count` others have moved up by so many, but maybe not yet in an awaited page. */
  function moveUp(count: number) {
    offset.value = Math.max(offset.value - count, 0)
    if (!waitingFor.value || !awaitedFrom) return
    search = Symbol()
    void ask(offset.value)
  }

  function loadFirst() {
    search = Symbol()
    // Also what is asked for after a failure begins there.
    offset.value = 0
    ended.value = false
    return ask(0)
  }

  askOnLineBack(failed, () => (offset.value ? ask(offset.value) : loadFirst()))

  return {
    items,
    total,
    ended,
    failed,
    /** The latest search failed: the rows are those of the one before. */
    stale: computed(() => Boolean(failed.value) && offset.value === 0 && items.value.length > 0),
    loaded,
    loading: computed(() => waitingFor.value !== undefined),
    isEmpty: computed(() => loaded.value && !items.value.length),
    /** Begins anew; what is shown stays until the reply arrives. */
    loadFirst,
    /** Empties the list; a reply on its way is dropped. */
    clear() {
      search = Symbol()
      waitingFor.value = undefined
      offset.value = 0
      items.value = []
      total.value = 0
      failed.value = undefined
      ended.value = false
      loaded.value = false
    },
    /** Changes rows after what was done to them elsewhere, also those that are on their way. */
    update(change: (item: Item) => void) {
      items.value.forEach(change)
      since.push((rows) => (rows.forEach(change), rows))
    },
    /** Takes out rows that the backend has deleted. Those after them are not skipped. */
    remove(fits: (item: Item) => boolean) {
      since.push((rows) => rows.filter((item) => !fits(item)))
      const left = items.value.filter((item) => !fits(item))
      if (left.length === items.value.length) return
      const gone = items.value.length - left.length
      items.value = left
      moveUp(gone)
      if (!ended.value) void goOnIfShort()
    },
    /** A row that stays in sight may have moved to a later page: the next reply repeats one. */
    stepBack() {
      if (!awaitedFrom) movedUp++
      if (offset.value > 1) moveUp(1)
    },
    async loadNext() {
      if (waitingFor.value) return
      if (!ended.value) return ask(offset.value)
      if (endToast) toast(endToast)
    },
  }
}
