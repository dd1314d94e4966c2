import { isNumeric, isText, jsonIn, optional, recordOf } from '@/common/query'
import { emitAppEvent } from '@/common/events'
import { connected, thrownOut, messageKind, type ImMessage } from '@/host/im/message'
import { useStore } from '@/store'
import { couponIssuedPopup } from './couponIssuedPopup'
import { holder, type Numeric } from './engine'
import { kickOutNotice } from './kickOutNotice'
import { isOwn } from './messages'

/** The app's own messages are kept, and count as unread. */
const counted = 2

/** Turns what the engine tells into what the app does. */
export function addListener() {
  const engine = holder.RCIMIWEngineInstance!
  engine.perform('registerNativeCustomMessage', 'sorvek', counted)
  engine.on('onConnectionStatusChanged', ({ status }) => {
    if (status === thrownOut) kickOutNotice()
    if (status === connected) emitAppEvent('chats:connected')
  })
  engine.on('onMessageReceived', (event) => {
    if (event.message.name === 'IssueCouponsToUsersMsg') return tellOfCoupons(event.message)
    if (isForChats(event)) useStore().addMsg(event)
  })
  engine.on('onRemoteMessageRecalled', (event) => useStore().addMsg(event))
}

function isForChats({ message, offline }: { message: ImMessage; offline: boolean }) {
  if (message.name === 'TrainingRecordMsg') return false
  const isOfOwnKind = message.messageType === messageKind.own && isOwn(message)
  return offline || !(message.messageType === messageKind.tip || isOfOwnKind)
}

interface CouponNotice {
  count: Numeric
  amount: Numeric
  couponName: string
  effectiveEndTime: string
  useThreshold?: Numeric | null
}

const isFigure = (value: unknown): value is Numeric => isText(value) || isNumeric(value)
const isCouponNotice = recordOf<CouponNotice>({
  count: isNumeric,
  amount: isFigure,
  couponName: isText,
  effectiveEndTime: isText,
  useThreshold: optional(isFigure),
})

let openNotices = 0

function tellOfCoupons({ data }: ImMessage) {
  const notice = jsonIn(data, isCouponNotice)
  if (!notice) return
  const { count, amount, couponName, effectiveEndTime, useThreshold } = notice
  const expire = effectiveEndTime.split('-')[0] === '9999' ? '永久' : effectiveEndTime
  const { SET_IS_COUPON } = useStore()
  openNotices++
  SET_IS_COUPON(true)
  couponIssuedPopup({
    count: Number(count),
    amount,
    title: couponName,
    expire,
    threshold: useThreshold ?? 0,
    // Pages hold back their own popups until the last notice is gone.
    onClose: () => {
      if (!--openNotices) SET_IS_COUPON(false)
    },
  })
}
