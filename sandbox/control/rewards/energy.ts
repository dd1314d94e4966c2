import { refuse } from '../../answer'
import { button, choice, typed } from '../../controls'
import { userWith } from '../../world/account/accounts'
import { setActivity } from '../../world/rewards/activity'
import { awards, cashAward, energyAward, type Award } from '../../world/rewards/awards'
import { bookEnergy, energyOf } from '../../world/rewards/energy'
import { chooseNextResult, giveDrawsBack, setActiveDays } from '../../world/rewards/games'
import { undoTodaysSignIn } from '../../world/rewards/signIns'
import { setExperience } from '../../world/rewards/tasks'

/** By a line of the ledger, which so goes on explaining the balance. */
export function energy(balance: number, phone?: string) {
  const { id } = userWith(phone)
  const change = balance - energyOf(id)
  if (change) bookEnergy(id, { change, reason: change > 0 ? '平台赠送' : '平台扣除' })
}

export const experience = (value: number, phone?: string) =>
  setExperience(userWith(phone).id, value)

/** Today's. */
export const activity = (value: number, phone?: string) => setActivity(userWith(phone).id, value)

/** Days of full activity in this week and in this month. */
export const activeDays = (days: number, phone?: string) => setActiveDays(userWith(phone).id, days)

export function giveSignInBack(phone?: string) {
  const { id } = userWith(phone)
  undoTodaysSignIn(id)
  // Its energy may have been spent already.
  if (energyOf(id) < 0) energy(0, phone)
}

/** The scratch card and the three lotteries. */
export const drawsBack = (phone?: string) => giveDrawsBack(userWith(phone).id)

/** Of the next card or lot. Null wins nothing. */
export const nextWin = (award: Award | null, phone?: string) =>
  chooseNextResult(userWith(phone).id, award)

const amountIn = (text: string) => (/^\d{1,7}$/.test(text) ? Number(text) : refuse('请输入整数'))

const wins = {
  能量: energyAward(66),
  红包: cashAward(6.6),
  优惠券: awards.coupon,
  实物: awards.earphones,
  健身卡: awards.gymMonth,
  不中奖: null,
}

export const controls = [
  typed('设置能量', '20000', ({ user }, text) => energy(amountIn(text), user.phone)),
  typed('设置经验值', '2500', ({ user }, text) => experience(amountIn(text), user.phone)),
  typed('设置今日活跃度', '100', ({ user }, text) => activity(amountIn(text), user.phone)),
  typed('设置活跃天数', '20', ({ user }, text) => activeDays(amountIn(text), user.phone)),
  button('撤销今日签到', ({ user }) => giveSignInBack(user.phone)),
  button('归还抽奖机会', ({ user }) => drawsBack(user.phone)),
  choice('下一次抽中', wins, ({ user }, award) => nextWin(award, user.phone)),
]
