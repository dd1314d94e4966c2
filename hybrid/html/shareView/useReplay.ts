import { computed, ref, watch } from 'vue'
import type { Position } from '@/host/map/types'
import { useRun } from '@/host/map/useRun'

/** For the whole route, however long it is. */
const seconds = 3.6

/** Runs along the stretches of a route one after the other, and jumps across its pauses. */
export function useReplay(lineArr: Position[][]) {
  const runs = lineArr.filter((run) => run.length > 1)
  const points = runs.flat().length
  /** Of the run that is replayed, or was last; -1 before the first replay. */
  const index = ref(-1)
  const current = () => runs[index.value] ?? []
  const run = useRun(current, { seconds: () => (seconds * current().length) / points })

  function play(from = 0) {
    if (!runs[from]) return
    index.value = from
    run.start()
  }
  watch(run.done, (done) => done === 1 && play(index.value + 1))

  return {
    playFn: () => play(),
    isStop: computed(() => !run.isRunning.value),
    position: run.position,
    /** What was passed, run by run. Undefined before the first replay. */
    passedArr: computed(() =>
      index.value < 0 ? undefined : [...runs.slice(0, index.value), run.passed.value],
    ),
  }
}
