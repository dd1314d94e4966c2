import type { Follow } from '../follows'
import { residents } from '../people'
import { crowd, hoursAgo, idOf, idsFrom, isOld } from './seeding'

/** Whom the demo user follows and is followed by, the latest first. */
const followed =
  '林知远 桃桃不吃糖 阿哲在跑步 沈若溪 栗子的轻食厨房 七七要变强 山野阿青 老陈的铁馆日记 糯米团子'
const fans =
  '一颗西柚 早八人的自救 桃桃不吃糖 周牧野 柠檬气泡水 芝士不加班 林知远 跳绳的阿凯 七七要变强 ' +
  'Mia爱普拉提 棉花糖女士 小鹿乱撞 泳池里的鱼 羽球老周'

export function earlierFollows(): Follow[] {
  const nextId = idsFrom(1_871_500_000_000_400_001n)
  const since = (hours: number, followerId: string, followedId: string): Follow => {
    const at = hoursAgo(hours)
    return { id: nextId(), followerId, followedId, at, read: isOld(at), postsSeenTo: hoursAgo(6) }
  }
  const me = idOf('我')
  const amongOthers = residents.flatMap(({ id }, turn) =>
    crowd(6 + ((turn * 5) % 17), turn + 1)
      .filter((fan) => fan !== id)
      .map((fan, place) => since(900 + place * 24, fan, id)),
  )
  return [
    ...amongOthers,
    ...followed.split(' ').map((name, place) => since(100 + place * 50, me, idOf(name))),
    ...fans.split(' ').map((name, place) => since(2 + place ** 2 * 6, idOf(name), me)),
  ].sort((a, b) => a.at - b.at)
}

/** They followed the demo user for a while. */
export function endedFollows(): Follow[] {
  const nextId = idsFrom(1_871_500_000_000_490_001n)
  return ['山野阿青', '老陈的铁馆日记'].map((name, place) => ({
    id: nextId(),
    followerId: idOf(name),
    followedId: idOf('我'),
    at: hoursAgo(70 + place * 400),
    read: true,
    postsSeenTo: 0,
  }))
}
