import { ref, shallowRef } from 'vue'
import { uploadToStorage } from '@/common/upload'
import { tellFailure } from '@/composables/useSubmit'
import type { Clip } from '@/host/recorder'

export interface Voice {
  address: string
  /** In ms. */
  duration: number
}

/** The voice clip of a note that is being written. It is there once it is stored. */
export function useVoiceNote() {
  const voice = shallowRef<Voice>()
  const storingVoice = ref(false)
  /** Of a slow upload and a newer recording, the newer stays. */
  let latest: Clip | undefined

  async function attachVoice(clip: Clip) {
    latest = clip
    storingVoice.value = true
    const stored = await uploadToStorage(clip.path, '动动录音', 1).catch(tellFailure)
    if (latest !== clip) return
    storingVoice.value = false
    if (stored) voice.value = { address: stored.fileNames, duration: clip.duration }
  }

  /** Also one that is still being stored. */
  function dropVoice() {
    latest = voice.value = undefined
    storingVoice.value = false
  }

  return { voice, storingVoice, attachVoice, dropVoice }
}
