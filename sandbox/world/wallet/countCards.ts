import dayjs from 'dayjs'
import type { CountCard } from '../../../src/api/countCard'
import { demoUser } from '../account/accounts'
import { courseNamed } from '../booking/courses'
import { inSameCity } from '../shell/regions'
import { now, seeded, timeText } from '../state'

interface OwnedCard extends CountCard {
  userId: string
  cityCode: string
}

function demoCards(): OwnedCard[] {
  const course = courseNamed('产后恢复训练')
  const card = {
    userId: demoUser.id,
    cityCode: '310100',
    cityName: '上海市',
    typeName: '上门次卡',
    courseType: course.id,
    courseTypeName: course.name,
    type: 1,
    measuredCount: 10,
    measuredUnitPrice: 26_800,
    remark: '每次上课抵扣一次，车费另付；有效期内未用完的次数可申请退款',
  }
  const day = (from: number) => timeText(dayjs(now()).add(from, 'day').valueOf())
  return [
    {
      ...card,
      id: '1871400000000000101',
      cardNo: 'CK20260001',
      cardStatus: 1,
      measuredName: '产后恢复十次卡',
      measuredRemainderCount: 7,
      validityStartDate: day(-40),
      validityEndDate: day(140),
    },
    {
      ...card,
      id: '1871400000000000102',
      cardNo: 'CK20250117',
      cardStatus: 2,
      measuredName: '产后恢复体验卡',
      measuredCount: 3,
      measuredRemainderCount: 0,
      validityStartDate: day(-120),
      validityEndDate: day(-30),
    },
  ]
}

const cards = seeded(demoCards)

export const cardsOf = (userId: string) => cards().filter((card) => card.userId === userId)

/** The user's card with this number, when it pays a lesson of this course in this city. */
export const cardFor = (userId: string, cardNo: string, courseId: string, cityCode: string) =>
  cardsOf(userId).find(
    (card) =>
      card.cardNo === cardNo &&
      card.cardStatus === 1 &&
      card.courseType === courseId &&
      inSameCity(card.cityCode, cityCode),
  )

/** Takes lessons from a card, or gives them back with a negative number. */
export function takeFromCard(cardNo: string, lessons: number) {
  const card = cards().find((known) => known.cardNo === cardNo)!
  card.measuredRemainderCount -= lessons
  card.cardStatus = card.measuredRemainderCount > 0 ? 1 : 2
}
