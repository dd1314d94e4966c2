import { computed, reactive, ref, shallowRef } from 'vue'
import { isTimed } from '@/features/training/courses/display'
import type { Speech } from '@/host/speech'
import { getName, spokenNumber, type Step } from './script'

interface Outlets {
  speech: Speech
  /** The sound of a second. */
  tick: { play: () => void; stop: () => void }
  /** The last action is over, or the user has ended the training. */
  onEnd: () => void
}

/** Ms between two looks at the clock during a rest. */
const restBeat = 100

/**
 * Leads through the actions: prompt, countdown, counting, perhaps a rest, and the next. Beside the
 * total time only one of these is ever under way, so they share one timer.
 */
export function createTraining({ speech, tick, onEnd }: Outlets) {
  const actions = shallowRef<Step[]>([])
  const actionsIndex = ref(0)
  const action = computed(() => actions.value.at(actionsIndex.value))
  /** Seconds or repetitions of the action so far. */
  const done = ref(0)
  /** Actions that were trained or skipped, however often the user goes back. */
  const passed = ref(0)
  /** Seconds, without rests and pauses. */
  const timeAll = ref(0)
  /** 3, 2, 1, then 0 for "开始"; -1 at any other time. */
  const countdown = ref(-1)
  const resetShow = ref(false)
  /** Ms left of the rest. */
  const times = ref(0)
  /** By the user. A prompt or a countdown goes on; what follows them counts nothing. */
  const isPause = ref(false)
  /** Until the report stands, "上一个" and "继续" may still take the training up again. */
  const isOver = ref(false)

  let totalTimer: ReturnType<typeof setInterval> | undefined
  let stepTimer: ReturnType<typeof setInterval> | undefined

  function every(ms: number, run: () => void) {
    clearInterval(stepTimer)
    stepTimer = setInterval(run, ms)
  }

  function clearAll() {
    tick.stop()
    speech.stop()
    clearInterval(stepTimer)
    countdown.value = -1
  }

  /** Silence, and then the next step. */
  function after(ms: number, step: () => void) {
    clearAll()
    every(ms, () => {
      clearInterval(stepTimer)
      step()
    })
  }

  function countAll() {
    clearInterval(totalTimer)
    totalTimer = setInterval(() => isPause.value || resetShow.value || timeAll.value++, 1000)
  }

  function start(steps: Step[]) {
    actions.value = steps
    countAll()
    after(1000, () => announce(0))
  }

  function announce(index: number) {
    clearAll()
    if (isOver.value) countAll()
    isOver.value = false
    actionsIndex.value = index
    done.value = 0
    speech.speak(getName(actions.value, index), getDown)
  }

  function getDown() {
    countdown.value = 3
    speech.speak(spokenNumber(3))
    every(1000, () => {
      if (--countdown.value) return speech.speak(spokenNumber(countdown.value))
      clearInterval(stepTimer)
      speech.speak('开始', setTimeFun)
    })
  }

  function setTimeFun() {
    countdown.value = -1
    const step = actions.value[actionsIndex.value]
    const { actionCount, setRest } = step
    const period = isTimed(step) ? 1000 : 2000
    every(period, () => {
      if (isPause.value) return
      if (done.value >= actionCount) {
        pass()
        return after(period, setRest ? () => addRest(setRest) : nextActions)
      }
      done.value++
      if (isTimed(step)) tick.play()
      else speech.speak(spokenNumber(done.value))
    })
  }

  function addRest(seconds: number) {
    resetShow.value = true
    times.value = seconds * 1000
    const end = Date.now() + times.value
    every(restBeat, () => {
      times.value = Math.max(end - Date.now(), 0)
      if (!times.value) cancelRest()
    })
  }

  function cancelRest() {
    resetShow.value = isPause.value = false
    after(1000, nextActions)
  }

  function pass() {
    passed.value = Math.max(passed.value, actionsIndex.value + 1)
  }

  function nextActions() {
    pass()
    if (actionsIndex.value + 1 < actions.value.length) announce(actionsIndex.value + 1)
    else end()
  }

  function previous() {
    if (actionsIndex.value > 0) announce(actionsIndex.value - 1)
  }

  function pause() {
    tick.stop()
    isPause.value = true
  }
  function play() {
    isPause.value = false
    if (isOver.value) announce(actionsIndex.value)
  }

  /** Nothing sounds or counts any more. */
  function stop() {
    clearAll()
    clearInterval(totalTimer)
  }

  function end() {
    stop()
    isOver.value = true
    onEnd()
  }

  return reactive({
    ...{
      actions,
      actionsIndex,
      action,
      done,
      passed,
      timeAll,
      countdown,
      resetShow,
      times,
      isPause,
      isOver,
    },
    ...{ start, previous, nextActions, pause, play, cancelRest, end, stop },
  })
}

export type Training = ReturnType<typeof createTraining>
