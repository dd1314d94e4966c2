import { inject, provide, ref, type InjectionKey } from 'vue'
import { usePlayer } from '@/host/audio'
import { toast } from '@/host/overlays'
import { onHide, onUnload } from '@/host/pages'

const key: InjectionKey<ReturnType<typeof providePlayback>> = Symbol('playback')

/** A chat plays one thing at a time. Its page calls this, and shows `<VideoOverlay>`. */
export function providePlayback() {
  const player = usePlayer()
  /** Whose voice is heard. */
  const audioMessageId = ref<number | string>()
  /** The address of the video on the screen. */
  const video = ref('')

  function stopAudio() {
    player.stop()
    audioMessageId.value = undefined
  }

  /** Stops it when it is the one that plays. */
  function playAudio(id: number | string, address = '') {
    const wasPlaying = audioMessageId.value === id
    stopAudio()
    if (wasPlaying || !address) return
    audioMessageId.value = id
    player.src = address
    player.play()
  }

  function playVideo(address = '') {
    stopAudio()
    video.value = address
  }
  const closeVideo = () => void (video.value = '')

  player.onEnded(stopAudio)
  player.onFailed(() => {
    stopAudio()
    toast('语音播放失败')
  })
  onHide(stopAudio)
  onUnload(stopAudio)

  const playback = { audioMessageId, playAudio, stopAudio, video, playVideo, closeVideo }
  provide(key, playback)
  return playback
}

/** For the parts of a chat's page. */
export const usePlayback = () => inject(key)!
