import { computed, ref, watch } from 'vue'
import { recordingsIn } from '@/features/training/actions/recordings'
import { usePlayer } from '@/host/audio'

/** An action's recordings, one after the other. They go on under a page above, and end with this one. */
export function useExplanation(explainAudio: () => string | undefined) {
  const player = usePlayer()
  const audioSrc = computed(() => recordingsIn(explainAudio()))
  /** The user wants to hear it. */
  const isPlay = ref(false)
  let numAudio = 0

  function load(index: number) {
    numAudio = index
    player.src = audioSrc.value.at(index) ?? ''
    if (isPlay.value) player.play()
  }
  watch(audioSrc, () => load(0))

  player.onEnded(() => {
    const isLast = numAudio >= audioSrc.value.length - 1
    if (isLast) isPlay.value = false
    load(isLast ? 0 : numAudio + 1)
  })
  // A pause that the user didn't ask for is undone.
  player.onPause(() => isPlay.value && player.play())

  function toggle() {
    isPlay.value = !isPlay.value
    if (isPlay.value) player.play()
    else player.pause()
  }

  return { isPlay, toggle }
}
