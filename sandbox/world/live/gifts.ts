import type { LiveGift, RechargeLevelInfo } from '../../../src/api/live'
import { refuse } from '../../answer'
import { members, personWith } from '../community/people'
import type { Speaker } from '../messages/chatRooms'
import { coinsGivenBy, coinsOf, spendCoins } from '../wallet/coins'

const offered: [name: string, drawn: string, coins: number][] = [
  ['小心心', 'heart', 1],
  ['玫瑰', 'rose', 10],
  ['加油', 'muscle', 23],
  ['金牌', 'medal', 52],
  ['冠军奖杯', 'trophy', 99],
  ['皇冠', 'crown', 199],
  ['跑车', 'car', 520],
  ['火箭', 'rocket', 1314],
]

export const gifts = offered.map(([name, drawn, giftPrice], index): LiveGift => ({
  id: String(1_722_000_000_000_000_001n + BigInt(index)),
  name,
  coverImgUrl: `/files/world/gifts/${drawn}.png`,
  giftImgUrl: `/files/world/gifts/${drawn}.svga`,
  giftPrice,
}))

/** Takes the gift's price from the user's coins, or refuses. */
export function payGift(
  userId: string,
  giftId: string,
  coach: { name: string; avatar: string },
  subject = '直播课送礼物',
) {
  const gift = gifts.find(({ id }) => id === giftId) ?? refuse('礼物不存在或已下架')
  spendCoins(userId, gift.giftPrice, subject, coach)
  return gift
}

/** The coins given in all, from which on each level holds; the first is level 1. */
const thresholds = [0, 10, 50, 200, 500, 1000, 2000, 5000, 10_000, 30_000]

/** Members have no wallet, only a past. */
function givenBy(userId: string) {
  const place = members.findIndex(({ id }) => id === userId)
  return place < 0 ? coinsGivenBy(userId) : [860, 30, 5200, 240, 0, 75, 1400][place % 7]
}

export function levelInfoOf(userId: string): RechargeLevelInfo {
  const given = givenBy(userId)
  const level = thresholds.findLastIndex((least) => given >= least) + 1
  const euro = coinsOf(userId)
  if (level === thresholds.length)
    return { euro, level, nextLevel: level, difference: 0, levelDifference: 100 }
  const [from, to] = thresholds.slice(level - 1)
  const levelDifference = Math.floor(((given - from) * 100) / (to - from))
  return { euro, level, nextLevel: level + 1, difference: to - given, levelDifference }
}

/** How somebody appears in a room's chat. */
export const speakerOf = (userId: string): Speaker => ({
  userId,
  userNickname: personWith(userId).name,
  userLevel: levelInfoOf(userId).level,
})
