import { computed, ref, type Ref } from 'vue'
import { getDrawLotteryNew, prizeDraw, type LotteryState } from '@/api/energy'
import { $p } from '@/common/public'
import { useReply } from '@/composables/useReply'
import { tellFailure } from '@/composables/useSubmit'
import { usePage } from '@/host/pages'
import type { Period } from './periods'

export const status = { notEligible: 1, canDraw: 2, drawing: 3, done: 4 } as const

/** Per cent at which the bar waits for the backend. */
const holdAt = 90

/** The user's draw in the chosen period. The backend decides it; the bar only builds suspense. */
export function useDraw(period: Ref<Period>, announce: (result: LotteryState) => void) {
  const { pageInterval } = usePage()
  const { reply: state, failed, ask } = useReply(() => prizeDraw({ type: period.value.type }))
  const isDrawing = ref(false)
  const progress = ref(0)

  const cjStatus = computed(() => {
    if (isDrawing.value) return status.drawing
    if (!state.value) return status.done
    if (state.value.isCanParticipate !== 1) return status.notEligible
    return state.value.isParticipated === 1 ? status.done : status.canDraw
  })

  function checkState() {
    state.value = undefined
    return ask()
  }

  async function addProgress() {
    let result: LotteryState | undefined = undefined
    const stop = pageInterval(20, () => {
      if (progress.value >= holdAt && !result) return
      if (progress.value < 100) return void (progress.value += 1 + Math.floor(Math.random() * 6))
      end()
      state.value = result
      announce(result!)
    })
    function end() {
      stop()
      isDrawing.value = false
    }

    const lottery = { type: period.value.type }
    const whatBecame = async () => {
      const now = await prizeDraw(lottery)
      return now.isParticipated === 1 && now
    }
    result = await getDrawLotteryNew(lottery, { whatBecame }).catch(tellFailure)
    if (result) return
    end()
    // A refusal may say that the user has drawn on another phone.
    await ask()
  }

  function draw() {
    if (cjStatus.value !== status.canDraw) return
    isDrawing.value = true
    progress.value = 0
    void addProgress()
    void $p.activityClick(`${period.value.code}_draw`)
  }

  return { state, failed, cjStatus, progress, checkState, draw }
}
