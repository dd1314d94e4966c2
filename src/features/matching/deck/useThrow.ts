import { computed, ref, shallowRef } from 'vue'
import { onHide, usePage } from '@/host/pages'
import type { Verdict } from '../swipe'

interface Pile {
  /** Px. Read once a throw, so that no move of the finger makes the browser measure. */
  measure: () => number
  /** Asked at the start of every drag and throw. */
  mayMove: () => boolean
  /** The card was let go where it was touched. */
  tapped: (side: 'left' | 'right') => void
  /** The card is out of sight. */
  left: (verdict: Verdict) => void
}

const rest = { x: 0, y: 0 }
/** Px that a finger may slip in a tap. */
const slack = 6
/** Px at which a side's indicator is fully lit. */
const fullyLit = 200
const flightMs = 350

/** The top card of a pile under a finger or a mouse: dragged, snapped back, or thrown. */
export function useThrow({ measure, mayMove, tapped, left }: Pile) {
  const { pageTimer } = usePage()

  /** `sliding` flies on from a drag, `pressing` from a button. */
  const phase = ref<'resting' | 'dragging' | 'sliding' | 'pressing'>('resting')
  const isFlying = computed(() => phase.value === 'sliding' || phase.value === 'pressing')
  const offset = shallowRef(rest)
  let width = Infinity
  let finger: { id: number; x: number; y: number; hasMoved: boolean } | undefined

  const threshold = () => width * 0.3

  function grab(event: PointerEvent) {
    if (phase.value !== 'resting' || event.button !== 0 || !mayMove()) return
    ;(event.currentTarget as Element).setPointerCapture(event.pointerId)
    width = measure()
    finger = { id: event.pointerId, x: event.clientX, y: event.clientY, hasMoved: false }
    phase.value = 'dragging'
  }

  function drag({ pointerId, clientX, clientY }: PointerEvent) {
    if (pointerId !== finger?.id) return
    const [x, y] = [Math.round(clientX - finger.x), Math.round(clientY - finger.y)]
    finger.hasMoved ||= Math.hypot(x, y) > slack
    offset.value = { x, y }
  }

  /** Also when the system takes the finger away, which throws nothing. */
  function letGo({ pointerId, type, clientX }: PointerEvent) {
    if (pointerId !== finger?.id) return
    const { x, y } = offset.value
    const { hasMoved } = finger
    const isLifted = type === 'pointerup'
    finger = undefined
    if (isLifted && Math.abs(x) > threshold()) return fly('sliding', { x: x * 5, y: y * 5 })
    settle()
    if (isLifted && !hasMoved) tapped(clientX < width / 2 ? 'left' : 'right')
  }

  function press(verdict: Verdict) {
    if (phase.value !== 'resting' || !mayMove()) return
    width = measure()
    fly('pressing', { x: width * (verdict === 'love' ? 1.5 : -1.5), y: 0 })
  }

  function fly(how: 'sliding' | 'pressing', to: typeof rest) {
    phase.value = how
    offset.value = to
    pageTimer(flightMs, () => {
      left(to.x > 0 ? 'love' : 'dislike')
      settle()
    })
  }

  function settle() {
    phase.value = 'resting'
    offset.value = rest
  }

  // Another page has come under the finger.
  onHide(() => {
    if (!finger) return
    finger = undefined
    settle()
  })

  const upToOne = (part: number) => Math.min(Math.max(part, 0), 1)

  return {
    phase,
    isFlying,
    offset,
    /** How far the card leans to each side, from 0 to 1. */
    lit: computed(() => ({
      love: upToOne(offset.value.x / fullyLit),
      dislike: upToOne(-offset.value.x / fullyLit),
    })),
    /** How near it is to being thrown, from 0 to 1. */
    progress: computed(() => upToOne(Math.abs(offset.value.x) / threshold())),
    press,
    handlers: {
      pointerdown: grab,
      pointermove: drag,
      pointerup: letGo,
      pointercancel: letGo,
      lostpointercapture: letGo,
    },
  }
}
