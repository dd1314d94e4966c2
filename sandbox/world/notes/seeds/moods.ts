import type { MoodNoteMedium } from '../../../../src/api/driftNotes'
import { seenBy, type Visibility } from '../../../../src/api/model'
import { demoUser } from '../../account/accounts'
import { members } from '../../community/people'
import { hour, hoursAgo, idOf, idsFrom, linesOf, pictureAt } from '../../community/seeds/seeding'
import { mediaOf, type Mood } from '../mood'
import { partnerIn } from '../note'
import { strangersNotes } from './notes'
import { earlierPairs } from './pairs'

/**
 * A line a mood note: hours ago|author|likes|what it shows|text|mark. It shows pictures by their
 * seeds, `video <clip>` or `voice <seconds> <words>`.
 */
const lines = `
3|我|4|city-1 run-f-3 gear-1 view-2 meal-2|下班绕去江边跑了一圈，晚霞、新鞋和一碗热汤，今天圆满了
9|我|2|voice 6 今天的五公里，跑完啦，明天继续|
28|我|3||开始运动整整一百天。最初只是想瘦几斤，后来发现睡得更沉了，爬楼不喘了，连脾气都好了不少。体重秤上的数字其实没变多少，可我越来越喜欢镜子里的自己。写下来提醒以后想偷懒的那个我：你已经走了这么远，别停在这里。
50|我|0||今天什么都不想练，允许自己躺一天|自己
74|我|3|video run-1|请路人帮忙拍的跑姿，还有救吗
100|我|2|meal-3 meal-5|鸡胸肉终于不柴了，只告诉关注我的人：先用盐水泡|粉丝
170|我|2|yoga-f-2|第一次在草地上练瑜伽
240|我|1||雨天，改成在家跳绳一千个
310|我|2|hike-f-1 view-1 camp-1|爬到一半想放弃，到了山顶又想再来
400|我|1||原来拉伸比训练还疼
520|我|0||办卡第一周，全勤
880|我|5||在这里记下每一次流汗。捡到我的人，你好呀|置顶
6|桃桃不吃糖|12|meal-1 meal-4|今日份晚餐，吃饱了才有力气减肥
45|桃桃不吃糖|5||悄悄说，昨晚还是吃了两串烤翅|粉丝
120|桃桃不吃糖|9|run-f-1|和体重秤和平相处的第四百天
14|阿哲在跑步|15|medal-1 run-m-2 city-2|第七块全马奖牌，最后两公里是咬着牙下来的
90|阿哲在跑步|6|voice 5 跑得慢没关系，别停下来就好|给刚开始跑步的你
20|小鹿乱撞|8||排练到十点，末班地铁上还在数拍子
33|一颗西柚|11|yoga-f-5|呼吸慢下来，日子也就慢下来了
40|栗子的轻食厨房|18|meal-2 meal-3 meal-4 meal-6|这周的便当都在这里了
60|老陈的铁馆日记|7|gear-2|老伙计陪了我九年
70|风一样的大刘|10|ride-m-1 view-3|一百二十公里，湖边的风替我记着
55|山野阿青|14|view-4 camp-2 hike-f-3|这个月的山，打卡
80|奥森十公里|4||今天的十公里和昨天一样，这就很好
66|柠檬气泡水|3||买了第一双跑鞋，舍不得穿`

const visibilities: Record<string, Visibility> = { 自己: seenBy.author, 粉丝: seenBy.followers }

function mediaIn(shows: string): MoodNoteMedium[] {
  const [kind, detail, words] = shows.split(' ')
  if (kind === 'video') return [{ url: `/files/world/clips/${detail}.mp4`, mediaType: '1' }]
  if (kind === 'voice') {
    const audioMsg = `/files/world/speech/${encodeURIComponent(words)}.mp3`
    return mediaOf({ audioMsg, audioDuration: Number(detail) * 1000 })
  }
  return shows.split(' ').flatMap((seed) => mediaOf({ imgMsg: seed && pictureAt(seed) }))
}

/** Whom the demo user has met and when, the latest first. Only they know the way to the home. */
const acquaintances = () =>
  earlierPairs().map((pair) => ({ id: partnerIn(pair, demoUser.id), since: pair.takenAt }))

function likesOf(userId: string, at: number, count: number) {
  const people =
    userId === demoUser.id
      ? acquaintances().filter(({ since }) => since < at + 6 * hour)
      : members.filter(({ id }) => id !== userId).map(({ id }) => ({ id, since: at }))
  return new Map(
    people
      .slice(0, count)
      .map(({ id, since }, turn) => [id, Math.max(at, since) + ((turn + 1) * hour) / 20]),
  )
}

export function earlierMoods(): Mood[] {
  const nextId = idsFrom(1_790_000_000_000_300_001n)
  const written = linesOf(lines).map((line) => {
    const [hours, name, likes, shows, content, mark] = line.split('|')
    const [userId, at] = [idOf(name), hoursAgo(Number(hours))]
    return {
      id: nextId(),
      userId,
      content,
      medium: mediaIn(shows),
      visibility: visibilities[mark] ?? seenBy.everyone,
      at,
      isPinned: mark === '置顶',
      likes: likesOf(userId, at, Number(likes)),
    }
  })
  // The strangers show on their homes what they threw.
  const thrown = strangersNotes().map((note, place): Mood => {
    const { userId, txtMsg: content = '', at } = note
    const likes = likesOf(userId, at, place % 5)
    const medium = mediaOf(note)
    return {
      id: nextId(),
      userId,
      content,
      medium,
      visibility: seenBy.everyone,
      at,
      isPinned: false,
      likes,
    }
  })
  return [...written, ...thrown].sort((a, b) => a.at - b.at)
}

/** The oldest first. Most follow the demo user, who follows every second one. */
export const earlierConnections = () =>
  acquaintances()
    .flatMap(({ id }, place) => [
      ...(place % 5 === 4 ? [] : [{ followerId: id, followedId: demoUser.id }]),
      ...(place % 2 ? [] : [{ followerId: demoUser.id, followedId: id }]),
    ])
    .reverse()

export const earlierVisits = () =>
  acquaintances()
    .slice(0, 9)
    .map(({ id, since }, place) => ({
      hostId: demoUser.id,
      visitorId: id,
      at: since + hour / 4,
      homeViews: (place % 3) + 1,
      chatViews: place % 2 ? (place % 4) + 1 : 0,
    }))
