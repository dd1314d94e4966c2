import { shallowReactive } from 'vue'
import { addControls } from './device'
import { bringToFront } from './lifecycle'

/** Notifications arrive by the chat service, also the backend's own, or by the phone's channel. */
export type Channel = 'chat' | 'system'

/** What a tap tells the app. Which fields there are depends on the channel and the sender. */
export interface NotificationClick {
  /** Of a chat message. */
  senderId?: string
  /** JSON texts. */
  pushData?: string
  extra?: string
  appData?: string
  /** Of the phone's channel. */
  payload?: unknown
}

export interface PhoneNotification {
  channel: Channel
  title: string
  text: string
  click: NotificationClick
}

declare module './device' {
  interface Device {
    /** A notification of the app arrives on the phone, where a person can tap it. */
    notify: (notification: PhoneNotification) => void
    /** The same for one of the backend's, by its code and, behind a space, what it is about. */
    notifyOf: (codeAndId: string) => void
  }
}

/** What was neither tapped nor cleared, the latest first. */
export const notifications = shallowReactive<PhoneNotification[]>([])
/** No browser has the vendors' push: on both phones a banner of ours stands in for it. */
export const notify = (notification: PhoneNotification) => void notifications.unshift(notification)
export const clearNotifications = () => void notifications.splice(0)

const handlers: Record<Channel, Set<(click: NotificationClick) => void>> = {
  chat: new Set(),
  system: new Set(),
}

export function onNotificationClick(channel: Channel, handler: (click: NotificationClick) => void) {
  handlers[channel].add(handler)
}

/** Brings the app to the front and tells it what was tapped. */
export function tapNotification(notification: PhoneNotification) {
  notifications.splice(notifications.indexOf(notification), 1)
  bringToFront()
  handlers[notification.channel].forEach((handler) => handler(notification.click))
}

addControls({
  notify,
  notifyOf(codeAndId) {
    const [pushType, extraId = ''] = codeAndId.split(' ')
    notify({
      channel: 'chat',
      title: '',
      text: '您有一条新通知，点击查看',
      click: { extra: JSON.stringify({ pushType: Number(pushType), extraId }) },
    })
  },
})
