/** What the summary and the shared page both say of a record. */
import type { SportRecordDetail } from '@/api/sport'
import { hike, ride, outdoorRun, type Sport } from '@/api/sports'

/** Empty until the backend has answered. */
export type SportRecord = Partial<SportRecordDetail>

export interface Figure {
  value?: string | number
  caption: string
  /** The colour of a dot before the caption. */
  dot?: string
}

/** The row of a kilometre. */
export interface PaceRow {
  km: string | number
  /** Of its bar, also beyond 100. */
  percent: number
  color: string
  /** A picture, and what it says. */
  arrow?: { src: string; alt: string }
  diff: string
  time: string
}

export const isRunning = (sport?: Sport) =>
  sport?.projectTypeParent === outdoorRun.projectTypeParent

export function mainFigures(info: SportRecord, sport: Sport, speedCaption: string): Figure[] {
  return [
    sport === hike
      ? { value: info.sportStep, caption: '步数' }
      : { value: info.sportSpeed, caption: sport === ride ? speedCaption : '平均配速' },
    { value: info.spendTime, caption: `${sport.doing}用时` },
    { value: info.kcal, caption: '消耗千卡' },
  ]
}

/** Undefined before the record has come. */
const orZero = (figure?: string | number) => (figure === undefined ? figure : figure || 0)

export const paceFigures = (info: SportRecord, fast: string, slow: string): Figure[] => [
  { value: orZero(info.fastestTime), caption: '最快', dot: fast },
  { value: orZero(info.sportSpeed), caption: '平均配速' },
  { value: orZero(info.slowestTime), caption: '最慢', dot: slow },
]

/** A hike's steps stand among its main figures. */
export const cadenceFigures = (info: SportRecord, sport?: Sport): Figure[] => [
  ...(sport === hike ? [] : [{ value: orZero(info.sportStep), caption: '总步数' }]),
  { value: orZero(info.avgStrideFrequency), caption: '平均步频' },
  { value: orZero(info.avgStride), caption: '平均步幅' },
]

/** A chart's rows after a first point at zero. Without rows it stays blank. */
export function curveOf<Row extends { distance: string | number }>(
  rows: Row[] = [],
  valueOf: (row: Row) => number,
  firstLabel: string,
) {
  if (!rows.length) return { labels: [], values: [] }
  return {
    labels: [firstLabel, ...rows.map(({ distance }) => String(distance))],
    values: [0, ...rows.map(valueOf)],
  }
}
