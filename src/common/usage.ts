import { makePoint } from '@/api/account'
import { userLine } from '@/api/background'
import * as reports from '@/api/common'
import { ddEvent } from '@/api/driftNotes'
import type { UsageEvent } from '@/api/model'
import { userOffline, userOnline } from '@/api/userBars'
import { directRequest } from '@/config/request'
import { ignoreFailure } from '@/host/failure'
import { getStored } from '@/host/storage'
import { systemInfo } from '@/host/system'

/** The part of a usage report that is the same for every event. */
export function usageEvent(code: string): UsageEvent {
  const { platform, brand } = systemInfo()
  return { code, cityCode: getStored('cityCode'), os: platform, deviceName: brand }
}

type Report = (event: UsageEvent) => Promise<unknown>

/** Nothing waits for a report, and its failure is nobody's concern. */
const reporter = (report: Report) => (code: string) =>
  void report(usageEvent(code)).catch(ignoreFailure)

export const indexPageClick = reporter(reports.indexPageClick)
export const lessonOrderClick = reporter(reports.lessonOrderClick)
export const ddClick = reporter(ddEvent)
export const dietClick = reporter(reports.dietClick)
export const matchClick = reporter(reports.matchClick)
export const mineClick = reporter(reports.mineClick)
export const energyClick = reporter(reports.energyClick)
export const guagualeClick = reporter(reports.guagualeClick)
export const activityClick = reporter(reports.activityClick)
export const taskClick = reporter(reports.taskClick)
export const coachHomeClick = reporter(reports.coachHomeClick)
export const diaryClick = reporter(reports.diaryClick)

/** A page of the first run was seen. */
export const firstRunSeen = reporter((event) =>
  makePoint({ ...event, appVersion: systemInfo().version }),
)

/** `motionType`: the sport's name. */
export const motionClick = (code: string, motionType = '') =>
  reporter((event) => reports.motionClick({ ...event, motionType }))(code)

/** `sourceId`: what the event is about. */
export const coachClick = (code: string, sourceId = '') =>
  reporter((event) => reports.coachClick({ ...event, sourceId }))(code)

/** Tells the backend that the user came or went. */
export async function getLine(code: 'user_on_line' | 'user_off_line') {
  const event = { ...usageEvent(code), appVersion: `v${systemInfo().version}` }
  try {
    await directRequest('POST', userLine.path, { data: event })
    await (code === 'user_on_line' ? userOnline({ cityCode: event.cityCode }) : userOffline())
  } catch (error) {
    ignoreFailure(error)
  }
}
