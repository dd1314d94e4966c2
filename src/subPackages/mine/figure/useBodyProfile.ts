import { personalData, personalDatau, type PersonalData } from '@/api/mine'
import { getBmi, getPersonal } from '@/api/mineSettings'
import { useReply } from '@/composables/useReply'
import { tellFailure } from '@/composables/useSubmit'
import { answered, ignoreFailure } from '@/host/failure'

export type Measure = 'height' | 'weight'

/** What an emptied field saves. */
const emptied = { height: 120, weight: '' }

/** The user's body as the backend has it, and the saving of its two measures. */
export function useBodyProfile() {
  const personal = useReply(() => getPersonal())
  const reading = useReply(() => getBmi())
  /** The personal record. Reads and saves take their turns, so that none undoes a later one. */
  let userInfo: Promise<PersonalData | false | undefined> = Promise.resolve(undefined)

  function refresh() {
    void personal.ask()
    void reading.ask()
  }

  function load() {
    refresh()
    userInfo = userInfo.then(() => personalData().catch(ignoreFailure))
  }

  async function upinfo(record: PersonalData) {
    await personalDatau(record).then(refresh, tellFailure)
    return record
  }

  function save(measure: Measure, text: string) {
    // It was empty only because its value hasn't arrived.
    if (!text && !personal.reply.value) return
    userInfo = userInfo.then(async (known) => {
      // The record is saved whole: without it, all its other fields would be wiped.
      const record = known || (await personalData().then(answered).catch(tellFailure))
      return record && upinfo({ ...record, [measure]: text || emptied[measure] })
    })
  }

  return { personalInfo: personal.reply, failed: personal.failed, info: reading.reply, load, save }
}
