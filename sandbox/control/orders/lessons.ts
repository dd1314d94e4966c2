import { demoUser, userWith } from '../../world/account/accounts'
import * as lessons from '../../world/orders/lessons'
import { finish } from './coach'
import { choice } from '../../controls'

/** Begins a lesson of the demo user, or of another one. Answers its order number. */
export function start({ phone = demoUser.phone, minutes = 60, atHome = true } = {}) {
  return lessons.startLesson({ userId: userWith(phone).id, minutes, atHome })
}

export const end = finish

/** What the app has handed in of a lesson's recording. */
export const recording = lessons.recordingOf

export const controls = [
  choice(
    '直接开始一节课',
    { 上门: true, 场馆: false },
    ({ user }, atHome) => `订单 ${start({ phone: user.phone, atHome })}`,
  ),
]
