import { computed, onScopeDispose, reactive, ref } from 'vue'
import { ignoreFailure } from '@/host/failure'
import { deleteFile } from '@/host/files'
import { toast } from '@/host/overlays'
import { onHide, onUnload, usePage } from '@/host/pages'
import { recordClip, type Clip } from '@/host/recorder'

/** Px that the finger must go up to give the recording up. */
const cancelZone = 100
/** Ms. */
const shortest = 1000
const longest = 60_000

/** One press of the button. The finger may be gone before the microphone is open. */
interface Hold {
  startY: number
  ending?: 'send' | 'drop'
  stop?: () => void
}

/** Records while a finger is down. What isn't finished when the page goes out of sight is dropped. */
export function useHoldToTalk(onClip: (clip: Clip) => void) {
  const { pageInterval } = usePage()
  const audio = reactive({ recording: false, isCancle: false })
  const time = ref(0)
  const clock = computed(() => `00:${String(time.value).padStart(2, '0')}`)
  let hold: Hold | undefined
  let stopClock: (() => void) | undefined

  async function onRecordStart(startY: number) {
    if (hold) return
    const mine: Hold = (hold = { startY })
    const recorder = await recordClip({ limit: longest }).catch(ignoreFailure)
    if (!recorder) {
      if (hold === mine) end('drop')
      return toast('录音失败,请检查麦克风权限', 1000)
    }
    mine.stop = recorder.stop
    if (mine.ending) recorder.stop()
    else showRecording()

    const clip = await recorder.clip
    // The recorder's limit came before the finger left.
    if (hold === mine) end('send')
    if (mine.ending === 'send' && clip.duration >= shortest) return onClip(clip)
    if (mine.ending === 'send') toast('录音时间太短', 500)
    deleteFile(clip.path)
  }

  function showRecording() {
    audio.recording = true
    time.value = 0
    stopClock = pageInterval(1000, () => time.value++)
  }

  function onRecordmove(y: number) {
    if (hold) audio.isCancle = hold.startY - y > cancelZone
  }

  function onRecordEnd(y: number) {
    onRecordmove(y)
    end(audio.isCancle ? 'drop' : 'send')
  }

  function end(ending: Hold['ending']) {
    if (!hold) return
    hold.ending = ending
    hold.stop?.()
    hold = undefined
    stopClock?.()
    Object.assign(audio, { recording: false, isCancle: false })
  }

  const drop = () => end('drop')
  onHide(drop)
  onUnload(drop)
  onScopeDispose(drop)

  return { audio, clock, onRecordStart, onRecordmove, onRecordEnd, drop }
}
