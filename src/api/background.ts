import { get, post } from './endpoint'
import type { UsageEvent } from './model'

/**
 * What the app asks in the background with `directRequest`: no toast and no sign-out come from it.
 */

/** A lesson that runs now, wherever it is held but online. */
export interface LatestOfflineOrder {
  orderNumber: string
  /** In minutes. */
  duration: number
  /** "2026-01-31 08:30:00" */
  realityStartTime: string
}

/** The user's lesson that runs now. */
export const latestOfflineOrder = get<object, LatestOfflineOrder | null>(
  '/qen-coach/v2/api/orders/no-online/latest',
)

/** The user came or went. */
export const userLine = post<UsageEvent, void>('/qen-report/data-collect/user_line/event')
