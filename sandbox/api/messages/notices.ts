import { basicResourceVersions } from '../../../src/api/common'
import { countTitleUnReadCnt } from '../../../src/api/message'
import { receiveCoupon } from '../../../src/api/mineSettings'
import { answer } from '../../answer'
import { receiveCoupons } from '../../world/rewards/coupons'
import { unreadOf } from '../../world/messages/unread'
import { newerVersion } from '../../world/shell/updates'

answer(countTitleUnReadCnt, ({ user }) => unreadOf(user.id))

answer(receiveCoupon, ({ user }) => {
  const receiveCouponList = receiveCoupons(user.id)
  return {
    showWindows: receiveCouponList.length > 0,
    receiveCouponList,
    receiveTrialCouponList: [],
  }
})

answer(basicResourceVersions, newerVersion)
