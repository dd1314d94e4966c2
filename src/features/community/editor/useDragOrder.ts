import { computed, ref, type CSSProperties, type Ref } from 'vue'

interface Spot {
  x: number
  y: number
}

/** Px that a finger moves before it drags rather than taps. */
const slack = 8

const apart = (a: Spot, b: Spot) => Math.hypot(a.x - b.x, a.y - b.y)

function moved<Item>(items: Item[], from: number, to: number) {
  const rest = items.filter((_, index) => index !== from)
  rest.splice(to, 0, items[from])
  return rest
}

/**
 * Lets a finger rearrange a list that is drawn as the first children of one element, which takes
 * the `listeners`. The list changes only when the finger lets go.
 */
export function useDragOrder<Item>(items: Ref<Item[]>) {
  const held = ref<{ finger: number; from: number; start: Spot; cells: Spot[]; shift?: Spot }>()

  /** The cell above which the dragged item hovers. */
  const target = computed(() => {
    if (!held.value?.shift) return undefined
    const { cells, from, shift } = held.value
    const at = { x: cells[from].x + shift.x, y: cells[from].y + shift.y }
    const ways = cells.map((cell) => apart(cell, at))
    return ways.indexOf(Math.min(...ways))
  })

  function pointerdown({ currentTarget, target: hit, isPrimary, pointerId, x, y }: PointerEvent) {
    if (!isPrimary) return
    const tiles = [...(currentTarget as Element).children].slice(0, items.value.length)
    const from = tiles.findIndex((tile) => tile.contains(hit as Node))
    const cells = tiles.map((tile) => tile.getBoundingClientRect())
    held.value = from < 0 ? undefined : { finger: pointerId, from, start: { x, y }, cells }
  }

  function pointermove({ currentTarget, pointerId, buttons, x, y }: PointerEvent) {
    if (held.value?.finger !== pointerId || !buttons) return
    const { start, shift } = held.value
    if (!shift && apart(start, { x, y }) < slack) return
    // From here on the grid has the finger, so letting go is no tap on a tile.
    if (!shift) (currentTarget as Element).setPointerCapture(pointerId)
    held.value.shift = { x: x - start.x, y: y - start.y }
  }

  function pointerup({ pointerId }: PointerEvent) {
    if (held.value?.finger !== pointerId) return
    const [{ from }, to] = [held.value, target.value]
    held.value = undefined
    if (to !== undefined && to !== from) items.value = moved(items.value, from, to)
  }

  /** The dragged tile follows the finger, and the others make room. */
  function styleOf(index: number): CSSProperties | undefined {
    if (!held.value?.shift || target.value === undefined) return undefined
    const { cells, from, shift } = held.value
    if (index === from) {
      const translate = `${shift.x}px ${shift.y}px`
      return { translate, scale: 1.06, zIndex: 2, boxShadow: 'var(--shadow-float)' }
    }
    const home = cells[index]
    // What was added during the drag has no cell, and stays.
    if (!home) return undefined
    const next = cells[moved(cells, from, target.value).indexOf(home)]
    return { translate: `${next.x - home.x}px ${next.y - home.y}px`, transition: '0.2s' }
  }

  const pointercancel = () => void (held.value = undefined)

  return { styleOf, listeners: { pointerdown, pointermove, pointerup, pointercancel } }
}
