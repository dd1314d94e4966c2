import type { ScratchState } from '@/api/energy'

export interface Spot {
  x: number
  y: number
}

/** Points along a stroke, about `step` apart, up to its end. */
export function getLinePoints(from: Spot, to: Spot, step = 2): Spot[] {
  const count = Math.floor(Math.hypot(to.x - from.x, to.y - from.y) / step)
  const between = Array.from({ length: count }, (_, index) => ({
    x: from.x + ((to.x - from.x) * index) / count,
    y: from.y + ((to.y - from.y) * index) / count,
  }))
  return [...between, to]
}

/** How much of the cover is gone, in per cent with two decimals. */
export function getFilledPercentage(pixels: Uint8ClampedArray) {
  let clear = 0
  for (let alpha = 3; alpha < pixels.length; alpha += 4) if (pixels[alpha] < 128) clear++
  return Number(((clear * 100) / (pixels.length / 4)).toFixed(2))
}

/** By `configAwardType`. */
const units: Partial<Record<string, string>> = { 2: '元现金红包', 4: '能量' }

export function messageOf({ isWin, awardData }: ScratchState) {
  if (isWin === 0) return '很遗憾～未中奖'
  if (isWin !== 1) return ''
  const award = awardData?.at(0)
  const unit = award && units[award.configAwardType]
  return unit ? `恭喜获得${award.configAwardValue}${unit}` : '恭喜您中奖了！'
}
