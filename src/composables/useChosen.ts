import { computed, ref } from 'vue'

/**
 * What the user has chosen, and until then what is `current`: `useChosen(today)` is a day that goes
 * on at midnight. Whoever chooses the current one goes on with it too.
 */
export function useChosen(
  current: () => string,
  {
    first,
    onlyAhead = false,
  }: {
    /** Chosen from the start. */
    first?: string
    /** What has passed is no choice, and makes room for the current one. */
    onlyAhead?: boolean
  } = {},
) {
  const other = ref('')
  const chosen = computed({
    get: () => (other.value && (!onlyAhead || other.value > current()) ? other.value : current()),
    set: (value) => void (other.value = value === current() ? '' : value),
  })
  if (first) chosen.value = first
  return chosen
}
