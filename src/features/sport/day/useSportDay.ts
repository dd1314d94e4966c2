import { computed, ref } from 'vue'
import type { SportFamilyDay } from '@/api/sport'
import { useReply } from '@/composables/useReply'
import { entryOf } from './entries'
import type { StripDay } from './stripDays'

/**
 * The day that the date strip has chosen. The figures of the day before stay until its reply has
 * come; the entries don't, and a reply for a day that is no longer chosen is dropped.
 */
export function useSportDay<Day extends { list: SportFamilyDay[] }>(
  load: (date: string) => Promise<Day | false>,
) {
  const date = ref('')
  const { reply: day, loading, failed, ask } = useReply(() => load(date.value))

  const list = computed(() => {
    const rows: Day['list'][number][] = loading.value || failed.value ? [] : (day.value?.list ?? [])
    return rows.map(entryOf)
  })

  function addDay(picked: StripDay | string) {
    date.value = typeof picked === 'string' ? picked : picked.date
    return ask()
  }

  return { date, day, list, loading, failed, ask, addDay }
}
