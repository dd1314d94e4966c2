import { getIndexNewShare, getShareOrderSInfo, type SharedMotion } from '@/api/home'
import { getShareData, type SportRecordDetail } from '@/api/sport'
import { isNumeric } from '@/common/query'
import { getCopy, getOrderShare, ofLesson, type ShareData } from '@/features/posters/shareData'
import { answered } from '@/host/failure'

async function getInedxShare(): Promise<ShareData> {
  const text = await getCopy()
  return { ...(await getIndexNewShare().then(answered)), text }
}

/** A lesson stands alone on its poster, as a day without sport. */
const asDay = (lesson: ShareData): ShareData => ({
  ...lesson,
  totalDistance: 0,
  totalDissipations: lesson.list?.[0].dissipations,
  motionList: [],
})

async function getOtherOrderShare(orderNumber: string) {
  const text = await getCopy()
  const order = await getShareOrderSInfo({ params: { orderNumber } }).then(answered)
  return asDay({ ...ofLesson(order), text })
}

type Workout = Pick<SportRecordDetail, 'sportDistance' | 'kcal' | 'spendTime' | 'sportSpeed'> & {
  projectType: number
}

export function motionOf({ sportDistance, kcal, spendTime, sportSpeed, projectType }: Workout) {
  const spendSecond = spendTime.split(':').reduce((sum, part) => sum * 60 + Number(part), 0)
  // On foot a record tells its pace, and the poster speaks of km/h.
  const perHour = spendSecond ? ((Number(sportDistance) / spendSecond) * 3600).toFixed(1) : 0
  return {
    distance: sportDistance,
    kcal,
    projectType: projectType === 4 ? 0 : projectType,
    spendSecond,
    sportSpeed: isNumeric(sportSpeed) ? sportSpeed : perHour,
  } as SharedMotion
}

async function getSportShare(recordId: string): Promise<ShareData> {
  const text = await getCopy()
  const record = await getShareData({ params: { recordId } }).then(answered)
  const { totalDistance } = await getIndexNewShare().then(answered)
  return {
    text,
    userName: record.name,
    userAvatar: record.avatar,
    totalDistance,
    totalDissipations: record.kcal,
    motionList: [motionOf(record)],
    list: [],
  }
}

/** The user's day, or the one lesson or workout that `id` names. */
export async function loadShareData(id?: string, type?: number): Promise<ShareData> {
  if (!id) return getInedxShare()
  if (type === 5) return { ...asDay(await getOrderShare(id)), type: 1 }
  return type === 4 ? getOtherOrderShare(id) : getSportShare(id)
}
