import type { Numeric } from '@/api/model'
import { colors } from '@/styles/tokens'

/** The bars of the BMI page and of the body profile. Each has bands and edges of its own. */

/** `state` is the band, `left` where the marker begins in that band's segment. */
export interface BandPlace {
  state: number
  left: string
}

/** Undefined for what is no BMI. */
export function bmiIn(Bmi: Numeric | null | undefined) {
  const bmi = Number.parseFloat(String(Bmi))
  return bmi >= 0 ? bmi : undefined
}

/** `offset` is about half the marker, in percent of a segment. */
function leftIn({ from, to }: { from: number; to: number }, bmi: number, offset: number) {
  const fraction = Math.min((bmi - from) / (to - from), 1)
  return `${(Math.round(fraction * 10_000) - offset * 100) / 100}%`
}

export const fiveBands = [
  { name: '偏瘦', from: 0, to: 18.5, color: '#71A0FE' },
  { name: '正常', from: 18.5, to: 25, color: '#50CA65' },
  { name: '偏胖', from: 25, to: 30, color: '#FFD35E' },
  { name: '肥胖', from: 30, to: 40, color: '#FF9066' },
  { name: '极胖', from: 40, to: Infinity, color: colors.primary },
]

/** Every edge belongs to the band below it. */
export function placeAmongFive(bmi: number): BandPlace {
  const state = fiveBands.findIndex(({ to }) => bmi <= to)
  const band = fiveBands[state]
  return { state, left: band.to === Infinity ? '30%' : leftIn(band, bmi, 16) }
}

export const fourBands = [
  { name: '偏瘦', from: 0, to: 18.5, color: colors.edge },
  { name: '正常', from: 18.5, to: 24, color: '#77DA0F' },
  { name: '超重', from: 24, to: 27.5, color: '#F7B500' },
  { name: '肥胖', from: 27.5, to: 32, color: colors.primary },
]

/** The normal band holds both of its edges, and the last one all that lies beyond the bar. */
export function placeAmongFour(bmi: number): BandPlace {
  const state = bmi < fourBands[0].to ? 0 : fourBands.findLastIndex(({ from }) => bmi > from) || 1
  return { state, left: leftIn(fourBands[state], bmi, 7) }
}
