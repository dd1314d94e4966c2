import { clamp } from '@vueuse/core'
import { colors } from '@/styles/tokens'

/** A band holds its `min`, and not its `max`. */
export interface Segment {
  min: number
  max: number
  /** Hexadecimal. */
  color: string
  text: string
  /** Its share of the bar, whatever its span; 1 if left out. */
  flex?: number
}

export const bmiSegments: Segment[] = [
  { min: 0, max: 18.5, color: colors.faint, text: '偏瘦' },
  { min: 18.5, max: 24, color: '#44C07A', text: '正常' },
  { min: 24, max: 27.5, color: '#F6C24A', text: '超重' },
  { min: 27.5, max: 32, color: colors.primary, text: '肥胖' },
]

export const flexOf = ({ flex }: Segment) => flex || 1
const totalFlex = (segments: Segment[]) => segments.reduce((sum, one) => sum + flexOf(one), 0)

export function findSegmentIndex(value: number, segments: Segment[]) {
  if (!segments.length || value <= segments[0].min) return 0
  const index = segments.findIndex(({ min, max }) => min <= value && value < max)
  return index < 0 ? segments.length - 1 : index
}

/** In px. */
interface Measures {
  barWidth: number
  gap: number
  markerSize: number
}

/** The marker's left edge: its middle is on the value, but it never leaves the bar. */
export function markerLeftOf(value: number, segments: Segment[], measures: Measures) {
  const { barWidth, gap, markerSize } = measures
  const index = findSegmentIndex(value, segments)
  const { min, max } = segments[index]
  const fraction = max > min ? clamp((value - min) / (max - min), 0, 1) : 0
  const perFlex = Math.max(0, barWidth - gap * (segments.length - 1)) / totalFlex(segments)
  const passed = totalFlex(segments.slice(0, index)) + flexOf(segments[index]) * fraction
  return clamp(perFlex * passed + gap * index - markerSize / 2, 0, barWidth - markerSize)
}

/** `toFixed` would round the binary number, and write 22.45 as 22.4. */
export const bmiText = (value: number) =>
  Number.isNaN(value)
    ? '--'
    : value.toLocaleString('en', {
        minimumFractionDigits: 1,
        maximumFractionDigits: 1,
        useGrouping: false,
      })
