import { refuse } from '../../answer'
import { button, choice } from '../../controls'
import { coachNamed } from '../../world/booking/coaches'
import { keep } from '../../world/orders/orders'
import * as packages from '../../world/orders/packages'
import { pastOrder } from '../../world/orders/past'
import * as vouchers from '../../world/orders/vouchers'
import { act } from './coach'

/** The gym's desk scans a voucher. */
export const writeOff = act((order) => {
  const voucher = vouchers.voucherOf(order)
  return !!voucher && !voucher.writtenOffAt
}, vouchers.writeOff)

/** The coach books a lesson from the latest package that has one left. Answers its order's number. */
export const bookLesson = (userId: string) =>
  packages.bookLesson(
    packages.packagesOf(userId).find(packages.lessonsLeft) ?? refuse('没有还有课时的课包'),
  ).number

/** The user has bought a package, or was given one. Answers its order's number. */
export function grantPackage(userId: string, { isGift = false } = {}) {
  const coach = coachNamed('魏长风')
  const pack = pastOrder({ userId, course: '减脂塑形课包', coach, stage: 'paid' })
  if (isGift) pack.price = { ...pack.price, saving: pack.price.total, total: 0 }
  return keep(pack).number
}

export const controls = [
  button(
    '健身房核销券码',
    ({ user }) => writeOff(undefined, user.id) ?? refuse('没有待核销的券码'),
  ),
  button('教练从课包约一节课', ({ user }) => `订单 ${bookLesson(user.id)}`),
  choice(
    '获得一个课包',
    { 购买: false, 赠送: true },
    ({ user }, isGift) => `订单 ${grantPackage(user.id, { isGift })}`,
  ),
]
