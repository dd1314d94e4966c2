import { quickQuestionKind } from '../../../src/api/aiChat'
import * as booking from '../../../src/api/booking'
import type { CoachCard, CourseInfo, CourseListItem } from '../../../src/api/booking'
import { resourceLabelList } from '../../../src/api/courseOrder'
import type { Position } from '../../../src/api/model'
import { answer, page, refuse, type Wire } from '../../answer'
import {
  coachById,
  coachesIn,
  coachWith,
  coursesOf,
  metresTo,
  openCities,
  priceOf,
  resting,
  type Coach,
} from '../../world/booking/coaches'
import { couponInfo, couponsFor, trialOf } from '../../world/rewards/coupons'
import {
  courseById,
  coverOf,
  sectionsOf,
  type Course,
  type CourseWay,
} from '../../world/booking/courses'
import { ratingOf } from '../../world/booking/comments'
import { seePostsOf } from '../../world/community/follows'
import { standingOf } from '../../world/community/homepages'
import { remarkOf } from '../../world/messages/remarks'
import { orderOf } from '../../world/orders/orders'
import { equipment } from '../../world/orders/door'
import { fareBetween } from '../../world/orders/price'
import { publishedDays } from '../../world/orders/published'
import { cityCode, pointIn } from '../../world/shell/regions'
import { earliest, slotDays } from '../../world/booking/slots'
import { quickQuestions } from '../../world/health/assistantAnswers'
import { matchingLabels } from '../../world/matching/labels'
import { courseLabels } from '../../world/training/labels'

const money = (yuan: number) => yuan.toFixed(2)

// Finding a coach

/**
 * Those with a trial stand first, and then the cheapest. A free trial is none here: the coach's card
 * would show its full price twice.
 */
const offersOf = (coach: Coach, userId: string, way: CourseWay) =>
  coursesOf(coach, way)
    .map((course) => ({
      course,
      full: priceOf(course, coach),
      trial: trialOf(userId, course)?.value,
    }))
    .sort(
      (a, b) => Number(!a.trial) - Number(!b.trial) || (a.trial || a.full) - (b.trial || b.full),
    )

/** Of the course with which the booking sheet opens. */
function pricesOf(coach: Coach, userId: string, wanted?: CourseWay) {
  const ways: CourseWay[] = wanted === 'door' ? ['door', 'free'] : ['free', 'door']
  const [best] = ways.flatMap((way) => offersOf(coach, userId, way))
  return {
    trialPrice: best?.trial ? money(best.trial) : null,
    bottomPrice: best ? money(best.full) : null,
  }
}

const card = (
  coach: Coach,
  userId: string,
  from: Wire<Position>,
  wanted?: CourseWay,
): CoachCard => ({
  coachId: coach.id,
  coachName: coach.name,
  coachAvatar: coach.avatar,
  coachLevel: coach.level,
  courseType: !coach.ways.includes('free') ? 1 : !coach.ways.includes('door') ? 2 : 3,
  ...pricesOf(coach, userId, wanted),
  distance: metresTo(coach, from),
  appointment: coach.lessons,
  ...earliest(coach.id),
  phone: coach.phone,
})

/** The price that stands out on the card. Coaches without courses come last. */
const price = ({ trialPrice, bottomPrice }: CoachCard) => Number(trialPrice) || Number(bottomPrice)
const orders: Record<string, (a: CoachCard, b: CoachCard) => number> = {
  nearby: (a, b) => (a.distance ?? 0) - (b.distance ?? 0),
  cheap: (a, b) => (price(a) || Infinity) - (price(b) || Infinity),
  expensive: (a, b) => price(b) - price(a),
  classes: (a, b) => (b.appointment ?? 0) - (a.appointment ?? 0),
}

answer(booking.getList, ({ query, user }) => {
  const byCode: Partial<Record<string, CourseWay>> = { '1': 'door', '2': 'free' }
  const way = byCode[query.courseType || (query.type ?? '')]
  const found = coachesIn(query.cityCode)
    .filter(({ sex }) => !query.sex || sex === Number(query.sex))
    .filter(({ ways }) => !way || ways.includes(way))
    .map((coach) => card(coach, user.id, query, way))
    .filter(({ distance }) => !query.distance || (distance ?? 0) <= Number(query.distance) * 1000)
  return page(found.sort(orders[query.orderingRule] ?? (() => 0)), query)
})

answer(booking.cities, ({ query }) =>
  openCities.filter(({ cityName }) => cityName.includes(query.cityName)),
)

// A coach and their courses

answer(booking.coachDetail, ({ query, user }) => {
  const coach = coachWith(query.coachId)
  const { id, name, avatar, motto, sex, level, lessons, district, skills } = coach
  seePostsOf(user.id, id)
  const standing = standingOf(id, user.id)
  return {
    userId: id,
    coachShowName: name,
    realName: name,
    name,
    coachName: name,
    coachNickName: remarkOf(user.id, id),
    avatar,
    autograph: motto,
    coachSex: sex,
    levelCode: level,
    scoreStars: ratingOf(coach),
    ...standing,
    // Most of a coach's public is older than this world.
    follower: standing.follower + (lessons % 40),
    fans: standing.fans + lessons * 3,
    like: standing.like + lessons * 5,
    priceCityCode: cityCode(district.code),
    area: `${district.city || district.province}${district.name}`,
    distance: metresTo(coach, { latitude: '', longitude: '', ...query }) ?? undefined,
    areasExpertiseName: skills.join(','),
    certificationUrl: coach.certificates.join(','),
    honorInfo: coach.honours.join(','),
    caseInfo: coach.cases.join(','),
    coachPhoto: coach.courses.map(coverOf),
    dongDongRight: level === 5,
    phone: coach.phone,
  }
})

answer(booking.coachImg, ({ query }) => {
  const { avatar, phone } = coachWith(query.userId)
  return { avatar, phone }
})

answer(booking.lessonShowHide, ({ query }) => {
  const { ways } = coachWith(query.coachId)
  return { gymCoachLesson: ways.includes('free'), doorLesson: ways.includes('door') }
})

answer(booking.getcities, ({ query }) => {
  // Any coach may take the order.
  if (!query.coachId) return openCities
  const { id, district } = coachWith(query.coachId)
  if (resting().has(id)) return null
  const { code, city, province } = district
  return [{ code: cityCode(code), cityName: city || province }]
})

/** What the list of a coach's courses and the order page both show. */
function courseFacts(course: Course, userId: string) {
  const { id, name, minutes, lessons = 1, colour } = course
  const trial = trialOf(userId, course)
  return {
    id,
    name,
    cover: coverOf(course),
    trialPrice: trial ? money(trial.value) : null,
    courseCount: lessons,
    duration: minutes,
    colourValue: colour,
  }
}

answer(booking.receiveOrderCourseList, ({ query, user }) => {
  const coach = coachWith(query.coachId)
  const way = Number(query.courseType) === booking.courseKind.gym ? 'free' : 'door'
  return offersOf(coach, user.id, way).map(({ course, full }): CourseListItem => ({
    ...courseFacts(course, user.id),
    price: money(full),
    iconImg: coverOf(course),
    content: course.content,
  }))
})

const courseRecord =
  (...ways: CourseWay[]) =>
  ({
    query,
    user,
  }: {
    query: { id: string; cityCode: string; coachId: string }
    user: { id: string }
  }): CourseInfo => {
    const course = courseById(query.id)
    if (!course || !ways.includes(course.way)) refuse('该课程已下架')
    const coach = coachById(query.coachId)
    const facts = courseFacts(course, user.id)
    const lesson = priceOf(course, coach)
    return {
      ...facts,
      type: { door: 1, free: 2, online: undefined, package: undefined }[course.way],
      price: money(lesson * facts.courseCount),
      coursePrice: money(lesson),
      couponInfos: couponsFor(user.id, course, coach?.district.code ?? query.cityCode, coach).map(
        couponInfo,
      ),
      courseContent: course.content,
      ...sectionsOf(course),
    }
  }
answer(booking.courseDetail, courseRecord('door', 'free'))
answer(booking.courseDetailX, courseRecord('online'))
answer(booking.courseDetailSJKB, courseRecord('package'))

/** The package that one of the user's orders bought, or took its lesson from. */
function boughtPackage({ query, user }: { query: { orderNumber: string }; user: { id: string } }) {
  const order = orderOf(user.id, query.orderNumber)
  const { course, coach, cityCode } = orderOf(user.id, order.packageNumber ?? order.number)
  const bought = { id: course.id, coachId: coach?.id ?? '', cityCode }
  return courseRecord('package')({ query: bought, user })
}
answer(booking.packageInfo, boughtPackage)
answer(booking.courseDetailSJKBNew, boughtPackage)

// When and where

answer(booking.coachGetTime2, ({ query }) => {
  if (!query.coachId) return publishedDays()
  const coach = coachWith(query.coachId)
  const course = courseById(query.courseId) ?? refuse('该课程已下架')
  const room = query.roomId ? [query.roomId] : []
  return slotDays([coach.id, ...room], course.minutes)
})

answer(booking.getFare, ({ query }) => {
  const coach = coachById(query.coachId)
  const place = pointIn(query)
  return coach && place ? fareBetween(coach, place) : { price: 0, remark: '' }
})

answer(resourceLabelList, ({ query }) => {
  if (query.tagType === quickQuestionKind) return page(quickQuestions, query)
  const isEquipment = query.tagType === '1876571329993818113'
  return page(
    isEquipment ? equipment : (matchingLabels.get(query.tagType) ?? courseLabels(query.tagType)),
    query,
  )
})
