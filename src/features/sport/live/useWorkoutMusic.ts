import { onScopeDispose, reactive, ref } from 'vue'
import type { MoveType } from '@/api/sport'
import { onAppEvent } from '@/common/events'
import { globalData } from '@/common/globalData'
import { chosenMusic, type MusicChoice } from '../musicChoice'

/** The piece that plays over and over during a workout, and its turning disc. */
export function useWorkoutMusic(moveType: () => MoveType) {
  const player = globalData.museic
  const BeinuseList = ref<MusicChoice>()
  const spins = ref(true)

  function put(choice?: MusicChoice) {
    BeinuseList.value = choice
    player.src = choice?.audio ?? ''
    if (choice) player.play()
    else player.pause()
  }

  const getMusic = () => put(chosenMusic(moveType()))
  const Picturerotation = () => void (spins.value = true)

  function play() {
    Picturerotation()
    put(BeinuseList.value)
  }
  function pause() {
    spins.value = false
    player.pause()
  }

  onAppEvent('addMUseic', ({ data }) => put(data))
  onScopeDispose(
    player.onEnded(() => {
      player.seek(0)
      player.play()
    }),
  )

  return reactive({ BeinuseList, spins, getMusic, Picturerotation, play, pause })
}

export type WorkoutMusicPlayer = ReturnType<typeof useWorkoutMusic>
