import dayjs from 'dayjs'
import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { courseNamed, type Course } from '../booking/courses'
import type { PayMethod } from '../pay/payments'
import { inSameCity } from '../shell/regions'
import { newId, now, seeded } from '../state'
import { daysAgo, ownedBy } from './money'

/** What a card is sold as. */
export interface CardKind {
  name: string
  course: Course
  city: { code: string; name: string }
  lessons: number
  /** Of one lesson. */
  unitFen: number
  days: number
}

export interface Card extends CardKind {
  id: string
  cardNo: string
  userId: string
  /** When it was paid. */
  at: number
  orderNo: string
  method: PayMethod
  left: number
}

/** It paid the demo user's first lesson at home. */
export const demoUsedCardNo = 'CK20250117'

function demoCards(): Card[] {
  const bought = (days: number, cardNo: string) => ({
    id: newId(),
    cardNo,
    userId: demoUser.id,
    at: daysAgo(days),
    orderNo: newId(),
    method: 'wechat' as const,
    city: { code: '310100', name: '上海市' },
    course: courseNamed('产后恢复训练'),
  })
  const full = (lessons: number) => ({ lessons, left: lessons })
  return [
    { ...bought(4, 'CK20260001'), ...full(10), name: '产后恢复十次卡', unitFen: 26_800, days: 180 },
    { ...bought(110, 'CK20250042'), ...full(1), name: '产后恢复体验卡', unitFen: 9990, days: 30 },
    {
      ...bought(64, demoUsedCardNo),
      course: courseNamed('上门增肌力量'),
      name: '增肌力量体验卡',
      lessons: 1,
      left: 0,
      unitFen: 12_900,
      days: 30,
    },
  ]
}

const cards = seeded(demoCards)

/** The latest first. */
export const cardsOf = (userId: string) => ownedBy(cards(), userId)

export const ownCard = (userId: string, cardNo: string) =>
  cardsOf(userId).find((card) => card.cardNo === cardNo) ?? refuse('次卡不存在')

export const fenFor = ({ unitFen, lessons }: CardKind) => unitFen * lessons

export const endOf = ({ at, days }: Card) => dayjs(at).add(days, 'day').endOf('day').valueOf()

/** 1 in use, 2 used up, 3 expired. */
export function statusOf(card: Card) {
  if (!card.left) return 2
  return now() > endOf(card) ? 3 : 1
}

export function addCard(kind: CardKind, purchase: Pick<Card, 'userId' | 'orderNo' | 'method'>) {
  const cardNo = `CK${dayjs(now()).year()}${1000 + cards().length}`
  cards().push({ ...kind, ...purchase, id: newId(), cardNo, at: now(), left: kind.lessons })
}

/** The user's card with this number, when it pays a lesson of this course in this city. */
export const cardFor = (userId: string, cardNo: string, courseId: string, cityCode: string) =>
  cardsOf(userId).find(
    (card) =>
      card.cardNo === cardNo &&
      statusOf(card) === 1 &&
      card.course.id === courseId &&
      inSameCity(card.city.code, cityCode),
  )

/** Takes lessons from a card, or gives them back with a negative number. */
export function takeFromCard(cardNo: string, lessons: number) {
  cards().find((known) => known.cardNo === cardNo)!.left -= lessons
}
