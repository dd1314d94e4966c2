import { orderKind } from '@/api/model'
import { chatKind, type ConversationType } from '@/host/im/message'
import { parseJson } from '@/host/json'
import { setBadge } from '@/host/lifecycle'
import { openFromOutside, push, returnTo, switchTab, top } from '@/host/pages'
import { clearNotifications, onNotificationClick, type NotificationClick } from '@/host/push'
import { getStored, setStored } from '@/host/storage'
import { useStore } from '@/store'

/** What the notification of a chat opens: the query of the chat page, as JSON text. */
export interface ImPushData {
  /** "10" another user, "20" a group, 100 a drift-note chat, empty a coach. */
  type: string | number
  userId: string
  name: string
  phone?: string
  conversationType: ConversationType
  memberCount?: string | number
  /** Of a drift-note chat: its group and its note. */
  groupId?: string
  id?: string
}

/** What a notification of the backend carries. */
interface PushPayload {
  pushType: number
  /** What it is about. */
  extraId?: string
}

/** Where these tabs are told what to show. */
const linkKeys = {
  'pages/community/index': 'linkcommunity',
  'pages/index/index': 'linkmenu',
} as const

/** The tab reads `place` when it shows. One that is in sight already has no such moment. */
export function openTabAt(route: keyof typeof linkKeys, place: string) {
  setStored(linkKeys[route], place)
  top(route)?.followLink()
  void switchTab(route)
}

/** The order list's tab of lessons that are booked. */
const awaitingLesson = 2

/** What the backend's codes open. Those from 1001 on also stand behind banners. */
const targets: Record<number, (id: string) => unknown> = {
  3: () => push('subPackages/live/index/index'),
  6: () => push('subPackages/mine/siderBar/myCoach'),
  7: () => switchTab('pages/message/message'),
  9: () => {
    useStore().SET_ORDER_INDEX(awaitingLesson)
    return push('subPackages/order/order')
  },
  16: () => push('subPackages/mine/wallet/refund/schedule'),
  26: () => push('subPackages/mine/wallet/index'),
  36: (id) => push('subPackages/message/auditing', { id }),
  42: (orderNo) => push('subPackages/energyStore/orderDetail', { orderNo }),
  44: () => push('subPackages/mine/card/card'),
  48: (orderNumber) => push('subPackages/order/doorDetail', { orderNumber }),
  49: (orderNumber) => push('subPackages/order/onlineDetail', { orderNumber }),
  52: (orderNumber) => push('subPackages/order/siteDetail', { orderNumber }),
  56: () => switchTab('pages/community/index'),
  57: (id) => push('subPackages/message/content', { id }),
  62: (orderNumber) => push('subPackages/order/siteDetail', { orderNumber }),
  68: (orderNumber) => push('subPackages/order/PrivateDetail', { orderNumber }),
  69: (orderNumber) => push('subPackages/order/PrivateDetail', { orderNumber }),
  71: (orderNumber) =>
    push('subPackages/order/refundDetail', { orderNumber, type: orderKind.package }),
  72: () => push('subPackages/food/detail', { type: 1 }),
  73: () => push('subPackages/train/schedule'),
  75: () => push('subPackages/dd/index'),
  1001: () => switchTab('pages/index/index'),
  1002: () => openTabAt('pages/community/index', '0'),
  1003: () => switchTab('pages/coach/index'),
  1006: () => switchTab('pages/coach/index'),
  1007: () => openTabAt('pages/community/index', '3'),
  1008: () => openTabAt('pages/index/index', '1'),
  1009: () => push('subPackages/food/detail'),
  1010: () => push('subPackages/food/searchFood'),
  1011: () => push('subPackages/action/list'),
}

/** Opens what a code of the backend stands for; an unknown one opens nothing. */
export const openByCode = (code: number | string, id?: string) =>
  void targets[Number(code)]?.(id ?? '')

/** The sender's app wrote the data. So it says which chat, and the chat asks whose that is. */
function openChat({ type, userId, ...chat }: Partial<ImPushData> & { userId: string }) {
  if (Number(type) === 100) {
    const { groupId, id } = chat
    if (returnTo('subPackages/dd/imContent', (open) => open.groupId === groupId)) return
    void push('subPackages/dd/imContent', {
      userId,
      conversationType: chatKind.group,
      groupId,
      id,
    })
  } else {
    const { conversationType, memberCount } = chat
    if (returnTo('subPackages/im/imContent', (open) => open.userId === String(userId))) return
    void push('subPackages/im/imContent', { type, userId, conversationType, memberCount })
  }
}

type Data = Partial<ImPushData & PushPayload & { appData: string }>

function read(data: unknown): Data {
  return ((typeof data === 'string' ? parseJson(data) : data) ?? {}) as Data
}

/** Where the notification says that it leads; nowhere when its data is broken. */
function dataOf({ senderId, pushData, extra, appData, payload }: NotificationClick): Data {
  if (senderId) return read(pushData)
  if (!payload) return read(extra || appData)
  const data = read(payload)
  return data.appData ? read(data.appData) : data
}

function follow(click: NotificationClick) {
  // Whoever it was for has signed out.
  if (!getStored('token')) return
  // Seen by a launch within seconds, which then doesn't lead to the login.
  setStored('pushClick', 1)
  clearNotifications()
  const { pushType, extraId, userId, ...chat } = dataOf(click)
  void openFromOutside(() => {
    if (pushType !== undefined) openByCode(pushType, extraId)
    else if (userId) openChat({ userId, ...chat })
  })
}

let isListening = false

/** Opens the page that a tapped notification names, from the first call of the process on. */
export function pushEvent() {
  if (isListening) return
  isListening = true
  onNotificationClick('chat', (click) => {
    setBadge(-1)
    follow(click)
  })
  onNotificationClick('system', follow)
}
