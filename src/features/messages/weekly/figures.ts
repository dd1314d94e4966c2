import type { Numeric } from '@/api/model'

/** A week against the one before: "比上周减少了", then the amount unless nothing changed. */
export function comparison(change: Numeric) {
  const by = Number(change)
  if (!by) return { words: '与上周持平' }
  return { words: by > 0 ? '比上周增加了' : '比上周减少了', amount: Math.abs(by) }
}

export const orZero = (figure?: Numeric) => (Number(figure) ? figure : '0.00')
