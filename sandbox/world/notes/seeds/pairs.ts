import { demoUser } from '../../account/accounts'
import { hoursAgo, idOf, idsFrom, linesOf } from '../../community/seeds/seeding'
import type { Earlier } from '../../messages/chatSeeds'
import { seeded } from '../../state'
import { groupIdOf, messagesOf, type Note, type Pair } from '../note'

/**
 * The demo user's pairs, a line each: hours ago, the stranger, then the note and what followed it
 * (< the stranger, > the user). Where nothing followed, nobody has opened the chat.
 */
const lines = `
0.4|小鹿乱撞|>今天的晚霞好看到忘了配速，你那里呢？
2|桃桃不吃糖|<减脂期的深夜，满脑子都是烧烤，救命|>喝杯温水，刷个牙，亲测有效|<真的假的，我去试试|<居然真的不想吃了！|>哈哈，明早体重秤会感谢你的|<以后馋了就来找你
5|阿哲在跑步|>跑步第二年，五公里还是进不了三十分钟|<别急，每周加一次间歇试试|>间歇要怎么跑呀|<快跑四百米，慢走两百米，先来四组
26|一颗西柚|<有人也觉得摊尸式是瑜伽里最棒的体式吗|>我每次都睡着……|<那说明你真的放松了
31|栗子的轻食厨房|>鸡胸肉怎么做才不柴，在线等|<盐水泡二十分钟，小火慢煎|>成功了，谢谢大厨！
52|老陈的铁馆日记|<新手别怕进力量区，大家都只顾着看自己
75|Mia爱普拉提|>坐了一天，脖子已经不是自己的了|<靠墙站五分钟，下巴微收
98|风一样的大刘|<周末环湖，有没有想试试公路车的|>共享单车可以报名吗|<精神可嘉，屁股不答应
122|七七要变强|<女生练背真的会上瘾|>求一个入门动作|<先从弹力带下拉开始
150|芝士不加班|>下班后只想躺着，怎么才能出门|<别回家，直接去健身房
200|早八人的自救|<立个目标：这个月早起二十天|>现在几天了？|<别问
260|糯米团子|<产后第一次跑完两公里，有点想哭|>太了不起了，抱抱你
330|泳池里的鱼|>学了三次还是不会换气|<在水里把气吐干净，抬头自然就吸进去了
420|晚风与单车|<今晚的风是桂花味的
560|羽球老周|<打球十年，最好的搭档都是捡来的|>可惜我只会捡球
900|大力水手Leo|>第一条动动，有人能捡到吗？|<捡到了，欢迎欢迎`

const minute = 60_000

const seeds = seeded(() => {
  const nextId = idsFrom(1_790_000_000_000_200_001n)
  return linesOf(lines).map((line) => {
    const [hours, name, ...said] = line.split('|')
    const stranger = idOf(name)
    const talk = said.map((text, turn) => ({
      userId: text[0] === '<' ? stranger : demoUser.id,
      txtMsg: text.slice(1),
      at: hoursAgo(Number(hours)) - (said.length - 1 - turn) * 2 * minute,
    }))
    const note: Note = { ...talk[0], id: nextId(), cityCode: '310100' }
    const [id, isOpened, isOwn] = [nextId(), talk.length > 1, note.userId === demoUser.id]
    const pair: Pair = {
      id,
      note,
      takerId: isOwn ? stranger : demoUser.id,
      takenAt: note.at,
      groupId: isOpened ? groupIdOf(id) : '',
      latest: isOpened ? talk.at(-1) : undefined,
      unreadBy: new Set(isOwn && !isOpened ? [demoUser.id] : []),
      hiddenBy: new Set(),
    }
    return { pair, talk: isOpened ? talk : [] }
  })
})

export const earlierPairs = () => seeds().map(({ pair }) => pair)

export const earlierTalk = () =>
  seeds().flatMap(({ pair, talk }) =>
    talk.map(({ userId, at, ...words }): Earlier => ({
      sender: userId,
      message: messagesOf(pair, userId, words)[0],
      sentTime: at,
    })),
  )
