import { computed, ref, type Ref } from 'vue'
import { ddInfo, sendMsg } from '@/api/driftNotes'
import { today } from '@/common/beijing'
import { uploadToStorage } from '@/common/upload'
import { useNoted } from '@/composables/useNoted'
import { tellFailure, useSubmit } from '@/composables/useSubmit'
import { countOwnMoods } from '@/features/notes/home/ownMoods'
import { useVoiceNote } from '@/features/notes/voice/useVoiceNote'
import { answered, ignoreFailure } from '@/host/failure'
import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'
import { pickPictures } from '@/host/picker'
import { getStored } from '@/host/storage'

const countThrown = async () => answered(await ddInfo()).thrownToday ?? 0

/** The note that is being written in the sheet, until it is thrown or given up. */
export function usePendingNote(show: Ref<boolean>) {
  const { isInSight } = usePage()
  const txtMsg = ref('')
  const imgMsg = ref('')
  const { voice, storingVoice, attachVoice, dropVoice } = useVoiceNote()
  const pushMoodNote = ref(false)
  const showVoicePanel = ref(false)
  /** The picture that is being stored. Of two, the later one stays. */
  const pickedPath = ref('')

  const hasContent = computed(() => Boolean(txtMsg.value.trim() || imgMsg.value || voice.value))
  const isStoring = computed(() => storingVoice.value || pickedPath.value !== '')

  function clearData() {
    txtMsg.value = imgMsg.value = ''
    voice.value = undefined
    showVoicePanel.value = pushMoodNote.value = false
  }

  const dropImage = () => void (imgMsg.value = pickedPath.value = '')

  /** What is still being stored mustn't turn up in the next note. */
  function giveUp() {
    dropImage()
    dropVoice()
    clearData()
  }

  async function getImage() {
    if (!isInSight()) return
    show.value = showVoicePanel.value = false
    dropVoice()
    const [path] = (await pickPictures().catch(ignoreFailure)) ?? []
    show.value = true
    if (!path) return
    pickedPath.value = path
    const stored = await uploadToStorage(path, '动动图片').catch(tellFailure)
    if (pickedPath.value !== path) return
    pickedPath.value = ''
    if (stored) imgMsg.value = stored.fileNames
  }

  const sendNoted = useNoted(
    async () => {
      // A note that only drifts shows in the day's count alone.
      const count = pushMoodNote.value ? countOwnMoods : countThrown
      const before = await count()
      return async () => (await count()) > before && { needRight: false }
    },
    () => show.value && `${today()} ${pushMoodNote.value}`,
  )
  const { submit: sendMsgs, submitting } = useSubmit(
    async () => {
      if (!hasContent.value) return toast('请输入文字、图片或语音')
      const note = {
        txtMsg: txtMsg.value,
        imgMsg: imgMsg.value,
        audioMsg: voice.value?.address ?? null,
        audioDuration: voice.value?.duration ?? null,
        cityCode: getStored('cityCode'),
        pushMoodNote: pushMoodNote.value,
      }
      const { needRight } = await sendNoted((whatBecame) => sendMsg(note, { whatBecame }))
      show.value = false
      if (needRight) return toast('今日次数已达上限')
      toast('发送成功')
      clearData()
    },
    { apart: 1000 },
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
    dropImage,
    giveUp,
    getImage,
    sendMsgs,
  }
}
