import { onScopeDispose, ref, shallowRef } from 'vue'
import { delSportTarget, targetList, type SportTarget, type SportTargetDay } from '@/api/pairLink'
import { today } from '@/common/beijing'
import { onNewDay } from '@/composables/onNewDay'
import { useSubmit } from '@/composables/useSubmit'
import { answered, failureOf, type Failure } from '@/host/failure'

/** Every day on which a pair had targets, the newest first. Today is always among them. */
export function useTargetDays(linkId: string) {
  const days = ref<SportTargetDay[]>([])
  const failed = shallowRef<Failure>()
  let latest = 0
  onScopeDispose(() => latest++)

  /** Goes back in time until no day is left. A new run drops the one before. */
  async function load() {
    const run = ++latest
    failed.value = undefined
    try {
      await goBack(() => run === latest)
    } catch (error) {
      const failure = failureOf(error)
      if (run === latest) failed.value = failure
    }
  }

  async function goBack(isLatest: () => boolean) {
    for (let date = ''; ;) {
      const older = await targetList({ params: { linkId, date } }).then(answered)
      if (!isLatest()) return
      const oldest = older.at(-1)?.date
      takeOver(older, date, oldest)
      if (!oldest || oldest === date) return
      date = oldest
    }
  }

  /** A reply replaces only the days that it covers, so that the page keeps its length and place. */
  function takeOver(reply: SportTargetDay[], before: string, oldest = '') {
    const newer = days.value.filter(({ date }) => before && date >= before)
    const toCome = days.value.filter(({ date }) => date < oldest)
    const all = [...newer, ...reply, ...toCome]
    days.value = all[0]?.date >= today() ? all : [{ date: today(), items: [] }, ...all]
  }

  onNewDay(load)

  async function isGone(id: string) {
    for (let date = ''; ;) {
      const older = answered(await targetList({ params: { linkId, date } }))
      if (older.some(({ items }) => items.some((target) => target.id === id))) return false
      const oldest = older.at(-1)?.date
      if (!oldest || oldest === date) return true
      date = oldest
    }
  }

  const { submit: remove } = useSubmit(
    async (id: string) => {
      await delSportTarget({ id }, { whatBecame: () => isGone(id) })
      for (const day of days.value) day.items = day.items.filter((target) => target.id !== id)
    },
    { about: (id) => id },
  )

  /** One that was just edited shows so before the days have come anew. */
  function change(id: string, target: SportTarget) {
    const edited = days.value.flatMap(({ items }) => items).find((one) => one.id === id)
    if (edited) Object.assign(edited, target)
  }

  return { days, failed, load, remove, change }
}
