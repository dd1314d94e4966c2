import { inviteCode, vipInfo, vipOrder } from '../../../src/api/driftNotes'
import { benefits } from '../../../src/api/rights'
import { answer } from '../../answer'
import { daysEarnedBy, giftDays, inviteCodeOf } from '../../world/account/invitations'
import { endOfRight, holdsRight, orderRight, productIdOf, rights } from '../../world/rewards/rights'
import { timeText } from '../../world/state'

answer(vipInfo, ({ user, query: { code } }) => {
  const end = endOfRight(user, code)
  // The coach-booking right is presented in pictures instead.
  const listed = code === 'sorvek_user' ? [] : benefits[code]
  return {
    androidPrice: rights[code].androidPrice,
    iosPrice: rights[code].iosPrice,
    iosProductId: productIdOf(code),
    binding: holdsRight(user, code),
    endTime: end ? timeText(end) : '',
    items: listed.map(({ name, remark }, index) => ({
      name,
      remark,
      icon: `/files/sorvek/vips/${code}/icon${index + 1}.png`,
    })),
  }
})

answer(vipOrder, ({ user, body }) => ({
  orderNumber: orderRight(user.id, body.rightsCode, Number(body.price)),
}))

answer(inviteCode, ({ user }) => ({
  inviteCode: inviteCodeOf(user),
  rewards: giftDays,
  totalRewards: daysEarnedBy(user),
}))
