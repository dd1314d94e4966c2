import { usePreferredReducedMotion, useSwipe } from '@vueuse/core'
import { ref, type Ref } from 'vue'

/** Px after which a released page turns, and px a ms with which a flick turns it earlier. */
const far = 70
const fast = 0.35

/**
 * Pages side by side that follow the finger, without an end on either side. The track holds the
 * page in sight and its two neighbours; `turn` shows what comes next, at once: the slide only makes
 * up for the distance that is still to go, so a finger can catch the pages on their way.
 */
export function usePageTurns(
  track: Ref<HTMLElement | null>,
  { isOff, turn }: { isOff: () => boolean; turn: (direction: 1 | -1) => void },
) {
  const calm = usePreferredReducedMotion()
  /** Grows and falls with each turn: a neighbour that comes into sight keeps its key. */
  const turns = ref(0)
  /** Px by which the finger holds the track off its place. */
  const offset = ref(0)
  let caughtAt = 0
  let since = 0
  let swipedAt = 0
  let isSideways: boolean | undefined

  const { lengthX, lengthY } = useSwipe(track, {
    threshold: 8,
    onSwipeStart() {
      since = Date.now()
      isSideways = undefined
    },
    onSwipe() {
      if (isSideways === undefined) {
        isSideways = Math.abs(lengthX.value) > Math.abs(lengthY.value)
        caughtAt = isSideways ? stopSlide() : 0
      }
      if (isSideways && !isOff()) offset.value = caughtAt - lengthX.value
    },
    onSwipeEnd() {
      swipedAt = Date.now()
      if (!isSideways || isOff()) return
      const speed = Math.abs(lengthX.value) / (Date.now() - since)
      if (Math.abs(offset.value) < far && speed < fast) return slide()
      const direction = lengthX.value > 0 ? 1 : -1
      turn(direction)
      slide(direction)
    },
  })

  /** Holds the track where it is on its way. */
  function stopSlide() {
    const [running] = track.value?.getAnimations() ?? []
    if (!running) return 0
    const at = new DOMMatrix(getComputedStyle(track.value!).transform).m41
    running.cancel()
    return at
  }

  /** Moves the track to its place, after the page ahead (1) or behind (-1) has become the one in sight. */
  function slide(direction: 1 | 0 | -1 = 0) {
    const from = offset.value + direction * (track.value?.clientWidth ?? 0)
    turns.value += direction
    offset.value = 0
    if (!from || calm.value === 'reduce') return
    track.value?.animate([{ transform: `translateX(${from}px)` }, { transform: 'none' }], {
      duration: 320,
      easing: 'cubic-bezier(0.2, 0.8, 0.3, 1)',
    })
  }

  /** Whether a click only ends a swipe: the element moved with the pointer. */
  const wasSwiped = () => Date.now() - swipedAt < 100

  return { turns, offset, slide, wasSwiped }
}
