import { computed, ref } from 'vue'
import type { Numeric } from '@/api/model'
import { totalOf } from './money'

/**
 * Ticks in a list of payments. Only rows that stand in the list count, so that their number and
 * their total always speak of the same ones.
 */
export function useSelection<Row extends { amount: Numeric }>(
  rows: () => Row[],
  numberOf: (row: Row) => string,
  /** Whether the box for all takes the row. */
  isAmongAll: (row: Row) => boolean = () => true,
) {
  const numbers = ref<string[]>([])
  const isChosen = (row: Row) => numbers.value.includes(numberOf(row))
  const chosen = computed(() => rows().filter(isChosen))
  const offered = computed(() => rows().filter(isAmongAll))

  return {
    numbers,
    chosen,
    total: computed(() => totalOf(chosen.value)),
    all: computed({
      get: () => offered.value.length > 0 && offered.value.every(isChosen),
      set: (ticked) => (numbers.value = ticked ? offered.value.map(numberOf) : []),
    }),
  }
}
