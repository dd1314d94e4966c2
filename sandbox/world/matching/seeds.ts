/** Who is looking for a partner, and what the demo user has been through. */
import dayjs from 'dayjs'
import { male } from '../../../src/api/model'
import type { LabelField } from '../../../src/api/pairLink'
import type { ProjectTypeParent } from '../../../src/api/sport'
import { demoUser } from '../account/accounts'
import { members, personWith, seekers } from '../community/people'
import { hoursAgo, idOf, idsFrom, linesOf, pictureAt } from '../community/seeds/seeding'
import { dateOf } from '../sport/days'
import { now } from '../state'
import { labelsOf } from './labels'
import type { Pair } from './pairs'
import type { Profile } from './profiles'
import type { Swipe } from './swipes'
import type { Visit } from './visits'

/** In the order of the deck. A line: the name and the sports; "♥" likes back whoever likes them. */
const lines = `
夏天的风铃 跑步,瑜伽 ♥
陆星河 力量训练,跑步
乌龙茶少冰 徒步,瑜伽
阿拓 徒步,骑行,跑步 ♥
林间有鹿 跑步,徒步
江边的小周 骑行,游泳
草莓味哑铃 力量训练,舞蹈 ♥
Eason练不停 力量训练,拳击
何慢慢 徒步,瑜伽
顾北 跑步 ♥
南瓜小姐 游泳,羽毛球
大橙子 跑步,力量训练
海盐汽水 骑行,徒步 ♥
马小跳 羽毛球,跑步
一只早起的喵 瑜伽,跑步
苏打绿豆 徒步,跑步 ♥
阿哲在跑步 跑步,骑行
一颗西柚 瑜伽,徒步
老陈的铁馆日记 力量训练
Mia爱普拉提 瑜伽,舞蹈
风一样的大刘 骑行,跑步
小鹿乱撞 舞蹈,跑步
栗子的轻食厨房 瑜伽,徒步 ♥
早八人的自救 跑步,羽毛球
糯米团子 瑜伽,徒步
泳池里的鱼 游泳,骑行
七七要变强 力量训练,拳击,跑步
芝士不加班 跑步,舞蹈
羽球老周 羽毛球
晚风与单车 骑行,徒步
大力水手Leo 力量训练,游泳
跳绳的阿凯 跑步,拳击
周末不宅家的长名字徒步爱好者 徒步,骑行,力量训练
桃桃不吃糖 跑步,徒步,骑行
钱塘阿树 跑步,骑行 ♥
西湖晨跑团阿南 跑步
山野阿青 徒步,瑜伽
柠檬气泡水 跑步,游泳
胡同里的燕子 跑步,舞蹈 ♥
拳击手小北 拳击,力量训练
奥森十公里 跑步,徒步
棉花糖女士 瑜伽
我 跑步,徒步,瑜伽`

const entries = () =>
  linesOf(lines).map((line) => {
    const [name, sports, heart] = line.split(' ')
    return { userId: idOf(name), sports: sports.split(','), likesBack: Boolean(heart) }
  })

export const likesBack = (id: string) =>
  entries().some((entry) => entry.userId === id && entry.likesBack)

/** What a photo of each sport shows. */
const motifs: Record<string, string> = {
  跑步: 'run',
  徒步: 'hike',
  骑行: 'ride',
  力量训练: 'lift',
  瑜伽: 'yoga',
  游泳: 'swim',
  羽毛球: 'ball',
}

export function earlierProfiles() {
  const nextId = idsFrom(1_946_100_000_000_100_001n)
  return entries().map(({ userId, sports }, turn): Profile => {
    const { sex, motto, cityCode } = personWith(userId)
    const inTurn = (field: LabelField) => labelsOf(field)[turn % labelsOf(field).length].id
    const atSport = sports
      .flatMap((sport) => motifs[sport] ?? [])
      .map((motif) => pictureAt(`${motif}-${sex === male ? 'm' : 'f'}-${turn + 50}`))
    return {
      id: nextId(),
      userId,
      introduction: motto,
      cityCode: cityCode || '310101',
      showPhotoList: [
        `/files/world/selfies/${sex === male ? 'male' : 'female'}/${userId}.jpg`,
        ...atSport,
      ],
      sportsPreference: sports
        .map((sport) => labelsOf('sportsPreference').find(({ tagName }) => tagName === sport)!.id)
        .join(','),
      sportsFrequency: inTurn('sportsFrequency'),
      sportsLevel: inTurn('sportsLevel'),
      sportsLevelPreference: inTurn('sportsLevelPreference'),
      sportsTarget: inTurn('sportsTarget'),
      sexPreference: 0,
    }
  })
}

const idsOf = (names: string) => names.split(' ').map(idOf)

/** The latest first. */
export function earlierSwipes(): Swipe[] {
  const liked = idsOf('一颗西柚 山野阿青 风一样的大刘 桃桃不吃糖')
  const admirers = idsOf(
    '小鹿乱撞 阿哲在跑步 七七要变强 泳池里的鱼 晚风与单车 风一样的大刘 桃桃不吃糖',
  )
  return [
    ...liked.map((to) => ({ from: demoUser.id, to, likes: true, read: true })),
    ...admirers.map((from, place) => ({ from, to: demoUser.id, likes: true, read: place > 1 })),
  ]
}

/** The latest first. */
export const earlierVisits = (): Visit[] =>
  [...seekers.slice(4, 12), ...members.slice(0, 15)].map(({ id }, place) => ({
    from: id,
    to: demoUser.id,
    at: hoursAgo(0.2 + place ** 2 * 0.6),
    read: place > 4,
  }))

/** Days ago, the sport, km. */
const targets: [number, ProjectTypeParent, number][] = [
  [0, 0, 5],
  [1, 0, 4],
  [2, 2, 15],
  [3, 0, 5],
  [5, 1, 7],
  [6, 0, 3],
  [9, 0, 7],
]

export function earlierPairs(): Pair[] {
  const nextId = idsFrom(1_946_100_000_000_200_001n)
  const daysAgo = (days: number) => dateOf(dayjs(now()).subtract(days, 'day'))
  const pair = (name: string, days: number, shared: typeof targets = []): Pair => ({
    id: nextId(),
    userIds: [demoUser.id, idOf(name)],
    since: daysAgo(days),
    background: '',
    targets: shared.map(([ago, sportType, km]) => ({
      id: nextId(),
      date: daysAgo(ago),
      sportType,
      km,
    })),
  })
  return [pair('桃桃不吃糖', 11, targets), pair('风一样的大刘', 2)]
}
