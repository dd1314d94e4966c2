import { shallowRef } from 'vue'
import { personalData, type PersonalData } from '@/api/mine'
import { tellFailure } from '@/composables/useSubmit'
import { savePersonalData } from '@/features/mine/personalData'
import { answered, failureOf, type Failure } from '@/host/failure'

/** The record, saved whole at every change. A change shows at once, and no older reply undoes it. */
export function usePersonalData() {
  const record = shallowRef<PersonalData>()
  const failed = shallowRef<Failure>()
  /** Each save waits for the one before, so the last change is the one that stays. */
  let saves = Promise.resolve()
  let changes = 0

  async function load() {
    const known = changes
    failed.value = undefined
    await saves
    try {
      const reply = answered(await personalData())
      if (known === changes) record.value = reply
    } catch (error) {
      const failure = failureOf(error)
      if (known === changes) failed.value = failure
    }
  }

  function change(fields: Partial<PersonalData>) {
    if (!record.value) return
    const changed = (record.value = { ...record.value, ...fields })
    const mine = ++changes
    saves = saves
      .then(() => savePersonalData(changed))
      .then(() => void (mine === changes && load()), tellFailure)
  }

  return { record, failed, load, change }
}
