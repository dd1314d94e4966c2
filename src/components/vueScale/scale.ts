import type { Numeric } from '@/api/model'

export interface ScaleRange {
  min: Numeric
  max: Numeric
  /** A tick is 1, not 0.1. */
  int: boolean
  /** Px between two ticks. */
  single: number
}

/** Between the values of a ruler and how far its strip has moved. Ten ticks are a division. */
export function scaleOf({ int, single, ...range }: ScaleRange) {
  const min = parseInt(String(range.min)) || 0
  const max = parseInt(String(range.max)) || 100
  const ticksPerUnit = int ? 1 : 10
  const middle = (min + max) / 2
  const divisions = Math.max(Math.ceil(((max - min) * ticksPerUnit) / 10), 0)

  return {
    /** At the lines between the divisions, and at both ends. */
    labels: Array.from({ length: divisions + 1 }, (_, line) => min + (line * 10) / ticksPerUnit),

    startOf(active: Numeric) {
      const named: Partial<Record<Numeric, number>> = { '': min, min, max, center: middle }
      const start = named[active] ?? Number(active)
      return start >= min && start <= max ? start : middle
    },

    offsetOf: (value: Numeric) => Math.round((Number(value) - min) * ticksPerUnit) * single,

    /** Tenths are a text with their one decimal. */
    valueAt(offset: number): Numeric {
      const value = min + Math.round(Math.max(offset, 0) / single) / ticksPerUnit
      if (value > max) return max
      return int ? value : value.toFixed(1)
    },
  }
}
