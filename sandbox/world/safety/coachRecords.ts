import dayjs from 'dayjs'
import { female } from '../../../src/api/model'
import type { BodyRecord, TrainRecord } from '../../../src/api/order'
import { accountById } from '../account/accounts'
import { ageOf } from '../community/birthdays'
import { basalRate, bodyMassIndex } from '../health/formulas'
import { timeOf, type Order } from '../orders/orders'
import { seeded } from '../state'
import { earlierLessons } from './earlierLessons'
import { birthdayOf, fitnessOf } from './fitness'

/** What coaches write down and measure after a lesson. */

const strength = {
  trainingTarget: '掌握深蹲和髋铰链的发力方式，提升下肢与核心的稳定性。',
  trainingContent: '动态热身10分钟，下肢与背部力量训练35分钟，核心训练5分钟，拉伸放松10分钟。',
  trainingIntensity: '有些吃力',
  trainingExercises:
    '高脚杯深蹲 8kg × 12次 × 4组\n罗马尼亚硬拉 10kg × 10次 × 3组\n弹力带划船 15次 × 3组\n平板支撑 40秒 × 3组',
  afterClassDesc:
    '动作学得很快，深蹲最后一组膝盖略有内扣，臀中肌还需加强。平时久坐较多，建议每小时起身活动，课后两天多喝水、保证睡眠。',
  kcalPerMinute: 6.4,
}

const mobility = {
  trainingTarget: '放松肩颈，改善胸椎和髋关节的灵活性。',
  trainingContent: '呼吸练习5分钟，脊柱与肩颈活动20分钟，站立平衡25分钟，放松10分钟。',
  trainingIntensity: '比较轻松',
  trainingExercises: '猫牛式 10次 × 2组\n下犬式 30秒 × 3组\n战士二式 每侧40秒 × 2组',
  afterClassDesc:
    '呼吸和动作配合得不错。右侧肩颈明显比左侧紧，建议把电脑屏幕调到与视线平齐，睡前做5分钟拉伸。',
  kcalPerMinute: 3.5,
}

function notesOn(order: Order): TrainRecord {
  const { course, minutes } = order
  const { kcalPerMinute, ...notes } = /瑜伽|舒缓|普拉提|体态/.test(course.name)
    ? mobility
    : strength
  const start = dayjs(order.startsAt ?? timeOf(order, 'running'))
  return {
    ...notes,
    courseName: course.name,
    courseTime: `${start.format('YYYY-MM-DD HH:mm')} - ${start.add(minutes, 'minute').format('HH:mm')}`,
    dissipations: Math.round(kcalPerMinute * minutes),
  }
}

export function baseInfoOf(userId: string) {
  const account = accountById(userId)!
  return { birthday: birthdayOf(account), sex: account.sex ?? null }
}

function measurementsIn({ userId }: Order): BodyRecord {
  const height = Number(fitnessOf(userId)?.height) || 170
  const weight = Number(fitnessOf(userId)?.weight) || 62
  const round = (value: number) => Number(value.toFixed(1))
  const base = baseInfoOf(userId)
  const body = {
    sex: base.sex ?? female,
    age: ageOf(userId) ?? 30,
    height,
    weight,
  }
  return {
    ...base,
    height,
    weight,
    bloodPressureHeigh: 112,
    bloodPressureLow: 74,
    restHeartRate: 68,
    bodyMassIndex: round(bodyMassIndex(body)),
    skeletalMuscleWeight: round(weight * 0.4),
    percentageBodyFate: 24.6,
    waistHipRate: 76,
    basicMentabolism: Math.round(basalRate(body)),
    bustSize: 85,
    waistline: 69,
    hipline: 91,
    leftUpperArm: 25.5,
    rightUpperArm: 26,
    leftThigh: 51,
    rightThigh: 51.5,
    leftLeg: 33.5,
    rightLeg: 34,
    squatPerMinute: 32,
    // Not tested.
    pushUpPerMinute: 0,
    crunchPerMinute: 28,
  }
}

const trainings = seeded(
  () => new Map(earlierLessons().map((order) => [order.number, notesOn(order)])),
)
const bodies = seeded(
  () =>
    new Map(
      earlierLessons()
        .filter(({ door }) => door)
        .map((order) => [order.number, measurementsIn(order)]),
    ),
)

export const trainingOf = (order: Order) => trainings().get(order.number)
/** As the coach wrote it down, or would. */
export const kcalOfLesson = (order: Order) =>
  Number((trainingOf(order) ?? notesOn(order)).dissipations)
export const bodyOf = (order: Order) => bodies().get(order.number)

export const writeTraining = (order: Order, own: Partial<TrainRecord> = {}) =>
  void trainings().set(order.number, { ...notesOn(order), ...own })

export const writeBody = (order: Order, own: Partial<BodyRecord> = {}) =>
  void bodies().set(order.number, { ...measurementsIn(order), ...own })
