/** M/s² above the resting pull: less is a hand that only holds the phone. */
const threshold = 1.1
/** Ms between two steps of a sprint, and of a stroll. */
const [shortestStep, longestStep] = [240, 1500]
/** So many jolts in a row are a walk; fewer are a phone that was picked up. */
const leastInARow = 4

/** How far a mean that forgets within `memory` ms moves towards a new value. */
const weight = (elapsed: number, memory: number) => 1 - Math.exp(-elapsed / memory)

/**
 * Finds steps in the strength of the phone's acceleration, gravity included, however it is held.
 * The function that it answers takes each reading, and tells how many steps that has revealed.
 */
export function stepDetector() {
  let resting = 9.81
  let smoothed = resting
  let readAt = 0
  let joltAt = -Infinity
  let isLanded = true
  let inARow = 0

  return (strength: number, at: number) => {
    const elapsed = Math.min(at - readAt, 100)
    readAt = at
    resting += (strength - resting) * weight(elapsed, 1500)
    smoothed += (strength - smoothed) * weight(elapsed, 50)

    if (smoothed < resting) isLanded = true
    if (!isLanded || smoothed < resting + threshold || at - joltAt < shortestStep) return 0
    inARow = at - joltAt > longestStep ? 1 : inARow + 1
    isLanded = false
    joltAt = at
    if (inARow < leastInARow) return 0
    return inARow === leastInARow ? leastInARow : 1
  }
}
