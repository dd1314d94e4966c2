import { useThrottleFn } from '@vueuse/core'
import { computed, ref, type Ref } from 'vue'
import { sendMsg } from '@/api/driftNotes'
import { uploadToStorage } from '@/common/upload'
import { tellFailure, useSubmit } from '@/composables/useSubmit'
import { useVoiceNote } from '@/features/notes/voice/useVoiceNote'
import { ignoreFailure } from '@/host/failure'
import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'
import { pickPictures } from '@/host/picker'
import { getStored } from '@/host/storage'

/** The note that is being written in the sheet, until it is thrown or given up. */
export function usePendingNote(show: Ref<boolean>) {
  const { isInSight } = usePage()
  const txtMsg = ref('')
  const imgMsg = ref('')
  const { voice, storingVoice, attachVoice } = useVoiceNote()
  const pushMoodNote = ref(false)
  const showVoicePanel = ref(false)
  const storingImages = ref(0)

  const hasContent = computed(() => Boolean(txtMsg.value.trim() || imgMsg.value || voice.value))
  const isStoring = computed(() => storingVoice.value || storingImages.value > 0)

  function clearData() {
    txtMsg.value = imgMsg.value = ''
    voice.value = undefined
    showVoicePanel.value = pushMoodNote.value = false
  }

  async function getImage() {
    if (!isInSight()) return
    show.value = showVoicePanel.value = false
    voice.value = undefined
    const [path] = (await pickPictures().catch(ignoreFailure)) ?? []
    show.value = true
    if (!path) return
    storingImages.value++
    const stored = await uploadToStorage(path, '动动图片').catch(tellFailure)
    storingImages.value--
    if (stored) imgMsg.value = stored.fileNames
  }

  const { submit, submitting } = useSubmit(async () => {
    const { needRight } = await sendMsg({
      txtMsg: txtMsg.value,
      imgMsg: imgMsg.value,
      audioMsg: voice.value?.address ?? null,
      audioDuration: voice.value?.duration ?? null,
      cityCode: getStored('cityCode'),
      pushMoodNote: pushMoodNote.value,
    })
    show.value = false
    if (needRight) return toast('今日次数已达上限')
    toast('发送成功')
    clearData()
  })
  const sendMsgs = useThrottleFn(
    () => (hasContent.value ? submit() : toast('请输入文字、图片或语音')),
    1000,
  )

  return {
    txtMsg,
    imgMsg,
    voice,
    pushMoodNote,
    showVoicePanel,
    hasContent,
    isStoring,
    submitting,
    attachVoice,
    clearData,
    getImage,
    sendMsgs,
  }
}
