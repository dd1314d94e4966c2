import { nextTick, onScopeDispose, type Ref } from 'vue'
import type { Failure } from './failure'

/** Has `run` follow the line, and come for what is `missing`. Answers how to end that. */
type Follow = (run: () => void, missing?: Ref<unknown>) => () => void

/** The phone tells it; a web page of its own has none, and asks again by a tap. */
let follow: Follow | undefined
export const tellOfLine = (followOnPage: Follow) => void (follow = followOnPage)

/**
 * For what failed for want of a line: `run` comes once there is one again, on the page in sight at
 * once, on any other when it is shown. With `missing` it also comes 10 s after each failure.
 */
export function onLineBack(run: () => void, missing?: Ref<unknown>) {
  const stop = follow?.(run, missing)
  if (stop) onScopeDispose(stop, true)
}

/** For a question: comes after the retries in sight, which may ask for more than that. */
export function askOnLineBack(failed: Ref<Failure | undefined>, ask: () => unknown) {
  onLineBack(async () => {
    await nextTick()
    if (failed.value?.kind === 'noAnswer') await ask()
  })
}
