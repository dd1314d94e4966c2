import type { KilometreRow } from '@/api/sport'
import { convertToSeconds } from '@/features/sport/formats'
import type { PaceRow, SportRecord } from '@/features/sport/record/figures'
import { pic } from '@/settings'

export const [fastColor, slowColor] = ['var(--primary)', 'var(--success)']

const looks: Record<KilometreRow['timeType'], Pick<PaceRow, 'color' | 'arrow'>> = {
  1: { color: fastColor, arrow: { src: pic('action/psUp.png'), alt: '最快' } },
  0: { color: 'var(--edge)' },
  [-1]: { color: slowColor, arrow: { src: pic('action/psDown.png'), alt: '最慢' } },
}

/** Without a usable pace to compare with, every bar is full. */
function convertSecondsToPercentage(seconds: number, reference: number) {
  const percent = Math.round((seconds * 100) / reference)
  return Number.isFinite(percent) ? percent : 100
}

/** A kilometre at the average pace fills its track; a slower one is longer. */
export function paceBars({ timeList, sportSpeed }: SportRecord): PaceRow[] {
  const average = convertToSeconds(String(sportSpeed))
  return (timeList ?? []).map(({ currentDistance: km, time, timeType, diff }) => ({
    km,
    time,
    diff,
    percent: convertSecondsToPercentage(convertToSeconds(time), average),
    ...(looks[timeType] ?? { color: slowColor }),
  }))
}
