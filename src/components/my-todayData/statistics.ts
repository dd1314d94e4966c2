import { sportStatistics, type SportStatistics } from '@/api/home'
import type { Numeric } from '@/api/model'
import { today } from '@/common/beijing'
import { inTenThousands } from '@/common/measures'
import { lessonKind, type Kind } from '../my-menu/items'

const typeOf = { 1: 0, 2: 1, 3: 2, 4: -1 } as const

export const statisticsOf = (kind: Kind) => sportStatistics({ params: { type: typeOf[kind] } })

const amount = (figure?: Numeric) => Number(figure) || 0
const twoDecimals = (figure: number) => figure.toFixed(2)

/** The days of the week with their distance or their lessons, and the sum. */
function weekOf(kind: Kind, { weekStatistics }: Partial<SportStatistics>) {
  const days = (weekStatistics ?? []).slice(0, 7).map((day, place) => {
    const isToday = day.sportDate === today()
    return {
      isToday,
      label: isToday ? '今' : '一二三四五六日'[place],
      done: amount(kind === lessonKind ? day.lessonCount : day.sportDistance),
    }
  })
  return { days, sum: days.reduce((sum, { done }) => sum + done, 0) }
}

/** What is shown of a reply, each figure as it came. */
export function plainFigures(kind: Kind, info: Partial<SportStatistics>) {
  const isLessons = kind === lessonKind
  const { days, sum } = weekOf(kind, info)
  const target = amount(info.targetSportDistance)
  return {
    days,
    today: isLessons ? info.todayLessonCount : info.todaySportDistance,
    todayConsume: info.todaySportConsume,
    /** Unknown until the reply is there, and meanwhile taken for set. */
    hasTarget: info.targetSportDistance === undefined || target !== 0,
    target: info.targetSportDistance,
    percent: target && Math.min(Math.round((amount(info.todaySportDistance) / target) * 100), 100),
    missing: info.targetSportSubtractDistance,
    minutes: info.todaySportDuration,
    gymLessons: info.todayGymCoachCount,
    doorLessons: info.todayDoorCount,
    // Adding decimals leaves dust in the last places.
    week: info.weekStatistics && Number(twoDecimals(sum)),
    total: isLessons ? info.lessonTotalCount : info.sportDistance,
    totalConsume: info.sportConsume,
  }
}

export type Figures = Omit<ReturnType<typeof plainFigures>, 'week'> & { week?: Numeric }

/** The same with nothing missing once the reply is there, and sums written evenly. */
export function cardFigures(kind: Kind, info?: Partial<SportStatistics>): Figures {
  const plain = plainFigures(kind, info ?? {})
  if (!info) return plain
  const sum = (figure?: Numeric) =>
    kind === lessonKind ? amount(figure) : twoDecimals(amount(figure))
  return {
    ...plain,
    today: plain.today || (kind === lessonKind ? 0 : '0.0'),
    todayConsume: plain.todayConsume || '0.0',
    target: plain.target ?? 0,
    missing: plain.missing || '0.0',
    minutes: plain.minutes ?? 0,
    gymLessons: plain.gymLessons ?? 0,
    doorLessons: plain.doorLessons ?? 0,
    week: sum(plain.week),
    total: sum(plain.total),
    totalConsume: inTenThousands(amount(plain.totalConsume), twoDecimals),
  }
}
