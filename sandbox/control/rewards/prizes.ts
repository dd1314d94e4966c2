import { refuse } from '../../answer'
import { choice } from '../../controls'
import { userWith } from '../../world/account/accounts'
import { awards } from '../../world/rewards/awards'
import { awaits, movePrize, type PrizeStep } from '../../world/rewards/prizes'
import { win, winsOf } from '../../world/rewards/wins'

/** A prize without a draw. */
export const givePrize = (name: keyof typeof awards, phone?: string) =>
  win(userWith(phone).id, awards[name], '活动奖励')

/** The warehouse, the courier or the gym's desk deals with the latest prize that waits for it. */
export function handlePrize(step: Exclude<PrizeStep, 'claimed'>, phone?: string) {
  const waiting = winsOf(userWith(phone).id).find((won) => awaits(won, step))
  movePrize(waiting ?? refuse('没有等待这一步的奖品'), step)
}

export const controls = [
  choice('送出奖品', { 实物: 'bottle', 健身卡: 'gymMonth' }, ({ user }, name) =>
    givePrize(name, user.phone),
  ),
  choice(
    '处理奖品',
    { 实物发货: 'shipped', 实物送达: 'received', 健身卡到店核销: 'redeemed' },
    ({ user }, step) => handlePrize(step, user.phone),
  ),
]
