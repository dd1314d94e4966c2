import { watch } from 'vue'
import { usePagedList } from '@/composables/usePagedList'
import { onLoad } from '@/host/pages'

export interface Day<Item> {
  date: string
  items: Item[]
}

/** All days of a list, backwards in time: each reply is followed by the question for older ones. */
export function useDays<Item>(daysBefore: (date: string) => Promise<Day<Item>[]>) {
  const list = usePagedList(load, { untilEmpty: true })

  async function load({ current }: { current: number }): Promise<{ records: Day<Item>[] }> {
    return { records: await daysBefore(current === 1 ? '' : list.items.value.at(-1)!.date) }
  }

  watch(list.items, list.loadNext)
  onLoad(list.loadFirst)
  return list
}
