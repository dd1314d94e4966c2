import {
  getDrawLotteryActiveDetail,
  getDrawLotteryList,
  getDrawLotteryNew,
  getPrizeConfigAppDetail,
  guaguale,
  guagualePrize,
  prizeDraw,
  type LotteryState,
  type LotteryType,
  type ScratchState,
} from '../../../src/api/energy'
import { answer, page, refuse } from '../../answer'
import { drawAward } from '../../world/rewards/awards'
import {
  draw,
  drawLot,
  lastWinners,
  lotteries,
  mayDraw,
  resultIn,
  scratchCard,
  standingIn,
} from '../../world/rewards/games'

const onCards = scratchCard.odds.map(([award]) => award)

answer(getPrizeConfigAppDetail, () =>
  onCards.map(({ name, picture }) => ({ prizeName: name, prizeUrl: picture })),
)

/** Three of a kind win. */
function cardOf(userId: string): ScratchState {
  const award = resultIn(userId, scratchCard)
  if (award === undefined) return { isParticipated: 0, awardData: [] }
  const shown = award ? [award, award, award] : onCards.slice(-3)
  return { isParticipated: 1, isWin: award ? 1 : 0, awardData: shown.map(drawAward) }
}

answer(guagualePrize, ({ user }) => cardOf(user.id))
answer(guaguale, ({ user }) => {
  draw(user.id, scratchCard)
  return cardOf(user.id)
})

const lotteryOf = (type: string | number) =>
  lotteries[Number(type) as LotteryType] ?? refuse('抽奖活动不存在')

function stateOf(userId: string, type: LotteryType): LotteryState {
  const lottery = lotteryOf(type)
  const award = resultIn(userId, lottery)
  return {
    isCanParticipate: mayDraw(userId, lottery) ? 1 : 0,
    awardData: drawAward(award ?? lottery.odds[0][0]),
    ...(award === undefined ? { isParticipated: 0 } : { isParticipated: 1, isWin: award ? 1 : 0 }),
  }
}

answer(prizeDraw, ({ user, body }) => stateOf(user.id, body.type))
answer(getDrawLotteryNew, ({ user, body }) => {
  drawLot(user.id, lotteryOf(body.type))
  return stateOf(user.id, body.type)
})

answer(getDrawLotteryActiveDetail, ({ user, query }) => {
  const { reached, needed } = standingIn(user.id, lotteryOf(query.type))
  return { currentActiveValue: reached, maxActiveValue: needed }
})

answer(getDrawLotteryList, ({ query }) =>
  page(
    lastWinners(lotteryOf(query.type)).map(({ name, avatar, phone }) => ({
      userNickName: name,
      avatar,
      phoneNum: phone,
    })),
    query,
  ),
)
