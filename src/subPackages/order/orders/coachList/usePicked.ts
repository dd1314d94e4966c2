import { computed, ref } from 'vue'
import type { BlockedCoach } from '@/api/booking'

/** The coaches to block, whichever search they were found by. */
export function usePicked(blocked: BlockedCoach[]) {
  /** What the sheet lists: whoever is unticked there stays, to be ticked again. */
  const picked = ref([...blocked])
  const ids = ref(new Set(blocked.map(({ id }) => id)))

  const isSelected = ({ id }: BlockedCoach) => ids.value.has(id)
  const selected = computed(() => picked.value.filter(isSelected))
  const hasAll = computed(() => selected.value.length === picked.value.length)

  /** A tap in the sheet. */
  function toggle({ id }: BlockedCoach) {
    if (!ids.value.delete(id)) ids.value.add(id)
  }

  /** A tap in the list of all coaches. */
  function coachAllBody(coach: BlockedCoach) {
    if (!picked.value.some(({ id }) => id === coach.id)) picked.value.push(coach)
    toggle(coach)
    picked.value = [...selected.value]
  }

  function checkboxAll() {
    ids.value = new Set(hasAll.value ? [] : picked.value.map(({ id }) => id))
  }

  return { picked, selected, hasAll, isSelected, toggle, coachAllBody, checkboxAll }
}
