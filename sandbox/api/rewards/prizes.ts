import {
  getAwardReceive,
  myPrizeRecord,
  prizeWinningDetail,
  type PrizeRecord,
} from '../../../src/api/mine'
import { answer, page } from '../../answer'
import { awardKinds, type Award } from '../../world/rewards/awards'
import {
  claimPrize,
  deadlineOf,
  prizeOf,
  stageOf,
  type PrizeStage,
} from '../../world/rewards/prizes'
import { winsOf, type Win } from '../../world/rewards/wins'
import { timeText } from '../../world/state'

type Numbers = Partial<Record<PrizeStage, number>>
const thingStatus: Numbers = { open: 1, claimed: 2, shipped: 3, received: 4, expired: 5 }
const cardStatus: Numbers = { open: 10, redeemed: 20, expired: 30 }

const periodOf = (won: Win) => ({
  verifyStartTime: timeText(won.at),
  verifyEndTime: timeText(deadlineOf(won)),
})

const ofKind: Partial<Record<Award['kind'], (won: Win) => Partial<PrizeRecord>>> = {
  coupon: ({ at, validUntil }) => ({
    couponBeginTime: timeText(at),
    couponEndTime: validUntil ? timeText(validUntil) : null,
  }),
  thing: (won) => ({ ...periodOf(won), realGoodsStatus: thingStatus[stageOf(won)] }),
  card: (won) => ({
    ...periodOf(won),
    status: cardStatus[stageOf(won)],
    verifyAddress: '上海市黄浦区梧桐路 88 号 3 层 Sorvek 运动中心',
    verifyDescription: '请在兑奖期限内到店，向前台出示本页面。仅限本人使用，不可转让或折现。',
    customerServicePhone: '021-55550188',
  }),
}

const prizeRecord = (won: Win): PrizeRecord => ({
  id: won.id,
  prizeName: won.award.name,
  prizeImg: won.award.picture,
  type: awardKinds[won.award.kind].type,
  winningTime: timeText(won.at),
  ...ofKind[won.award.kind]?.(won),
})

answer(myPrizeRecord, ({ query, user }) =>
  page(
    winsOf(user.id)
      .map(prizeRecord)
      .filter(({ type }) => [0, type].includes(Number(query.type))),
    query,
  ),
)

answer(prizeWinningDetail, ({ query, user }) => prizeRecord(prizeOf(user.id, query.prizeId)))

answer(getAwardReceive, ({ body, user }) => claimPrize(user.id, body.id, body.addressId))
