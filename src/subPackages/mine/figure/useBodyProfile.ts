import { computed } from 'vue'
import { getBmi, getPersonal } from '@/api/mineSettings'
import { useReply } from '@/composables/useReply'
import { useSubmit } from '@/composables/useSubmit'
import { changePersonalData, withChanges } from '@/features/mine/personalData'

export type Measure = 'height' | 'weight'

/** What an emptied field saves. */
const emptied = { height: 120, weight: '' }

/** The user's body as the backend has it, and the saving of its two measures. */
export function useBodyProfile() {
  const personal = useReply(() => getPersonal())
  const reading = useReply(() => getBmi())

  function load() {
    void personal.ask()
    void reading.ask()
  }

  const { submit: save } = useSubmit(
    async (measure: Measure, text: string) => {
      // It was empty only because its value hasn't arrived.
      if (!text && !personal.reply.value) return
      const change = { [measure]: text || emptied[measure] }
      await changePersonalData(change)
      personal.reply.value &&= { ...personal.reply.value, ...change }
      load()
    },
    // What is typed next doesn't wait.
    { about: (measure, text) => `${measure} ${text}`, shown: true },
  )

  const personalInfo = computed(() => withChanges(personal.reply.value))
  return {
    known: personal.reply,
    personalInfo,
    failed: personal.failed,
    info: reading.reply,
    load,
    save,
  }
}
