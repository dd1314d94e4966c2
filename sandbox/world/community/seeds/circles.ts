import dayjs from 'dayjs'
import type { CircleCategory } from '../../../../src/api/circle'
import { districts } from '../../shell/regions'
import { now } from '../../state'
import type { Circle, ClockIn } from '../circles'
import { residents } from '../people'
import { crowd, hoursAgo, idOf, idsFrom, linesOf, pictureAt } from './seeding'

export const circleCategories = Object.entries({
  跑步: 'run',
  减脂: 'meal',
  力量: 'lift',
  瑜伽: 'yoga',
  户外: 'hike',
  球类: 'ball',
}).map(([title, motif], index): CircleCategory => ({
  id: String(1_871_500_000_000_500_001n + BigInt(index)),
  title,
  defaultImg: pictureAt(motif),
}))

/** The category, subject, owner, members of how many, place, pictures and aim; then its code. */
const lines = `
跑步|滨江夜跑小分队|阿哲在跑步|18/50|徐汇滨江绿地|city-11 run-m-12 gear-3|每周二、四晚七点半集合，五公里起步，配速六分半，不丢下任何一个人。
减脂|好好吃饭减脂营|栗子的轻食厨房|32/100|莘庄公园|meal-21 meal-22|不节食，不极端。每天晒一餐，互相监督，一个月瘦两斤就很好。
力量|女生也要举铁|七七要变强|21/60|静安体育中心|lift-f-21 gear-5|从空杆开始，一起研究动作，一起涨重量。
跑步|西湖六点晨跑团|西湖晨跑团阿南|26/80|西湖断桥|run-m-23 view-4|断桥出发，环湖一圈，跑完一起吃片儿川。
瑜伽|清晨一刻钟瑜伽|沈若溪|40/200|复兴公园|yoga-f-24 yoga-f-25|每天早起十五分钟，跟着教练做一组拜日式。
户外|江浙沪周末徒步|山野阿青|29/120|九溪烟树|hike-f-26 camp-2|每月两条线路，新手友好，无痕山野。
球类|闵行羽毛球双打局|羽球老周|12/16|闵行体育馆|ball-27|周三、周六固定场，费用均摊，中等水平。|2468
跑步|首马备赛互助组|程屿|15/40|世纪公园|run-f-28 medal-2|十六周训练计划，教练每周答疑，目标安全完赛。
户外|环淀山湖骑行队|风一样的大刘|23/60|淀山湖大道|ride-m-29|周六早上七点发车，均速二十八，必须戴头盔。
减脂|宝妈恢复打卡群|糯米团子|19/50|世纪公园|yoga-f-30 meal-31|娃睡了我们就练，每天二十分钟，慢慢来。
力量|老陈的铁馆|老陈的铁馆日记|9/20|静安寺|lift-m-32|三大项爱好者的小圈子，互相保护，互相较劲。|1357
瑜伽|办公室肩颈自救会|韩以宁|36/150|徐家汇公园|yoga-m-33|上午十点、下午四点，群里准时喊你站起来。
跑步|零基础跑进五公里|柠檬气泡水|11/30|钱江新城城市阳台|run-f-34|跑一分钟走一分钟也算数，八周之后见分晓。
球类|下班来投篮|郑川|14/24|长风公园|ball-basket-35|半场三对三，出汗为主，不伤和气。
户外|饭后快走搭子|我|8/20|人民广场|walk-f-36 city-12 view-8|吃完晚饭别躺下，绕着广场快走四十分钟。不拼速度，只比谁来得勤。`

/** The demo user belongs to these, and owns the last of all. */
const joined = ['滨江夜跑小分队', '好好吃饭减脂营']

/** What was announced so many hours ago. */
const activities: Record<string, string> = {
  滨江夜跑小分队: `
20 本周四夜跑改到龙美术馆门口集合，19:30 准时热身，记得穿亮色衣服。
140 月底组织一次十公里测试跑，完赛的伙伴都有小奖牌。
400 欢迎新伙伴！第一次来请提前十分钟到，我带大家认路线。`,
  好好吃饭减脂营: `
45 本周挑战：连续七天吃够一斤蔬菜，晒图打卡，坚持下来的送一份我的带饭食谱。`,
  饭后快走搭子: `
31 这周试试新路线：人民广场出发，沿苏州河走到外白渡桥，全程四公里。
260 下雨天改到地下商场走圈，照常打卡。`,
}

/** Hours ago, who, and what. */
const talk = `
52.5 阿哲在跑步 明晚照常七点半，滨江老地方，来的扣个1
52.4 桃桃不吃糖 1
52.2 我 1，这次争取不走路跑完
52 芝士不加班 加班的话我晚点到，你们先热身
27.6 阿哲在跑步 今晚 9 个人全部跑完五公里，太棒了
27.5 桃桃不吃糖 最后一公里的江风真舒服
27.2 林知远 跑完记得拉伸小腿和髂胫束，每边三十秒
27 我 收到，谢谢教练`

export const circleTalk = () =>
  linesOf(talk).map((line) => {
    const [hours, name, ...words] = line.split(' ')
    return { sender: idOf(name), text: words.join(' '), at: hoursAgo(Number(hours)) }
  })

/** Some come nearly every day, some never. Today's clock-in is left to the demo user. */
function earlierClockIns(memberIds: string[], foundedAt: number): ClockIn[] {
  const today = dayjs(now())
  const days = Array.from({ length: Math.min(today.diff(foundedAt, 'day'), 31) }, (_, ago) =>
    today.subtract(ago, 'day').format('YYYY-MM-DD'),
  )
  return memberIds.flatMap((userId, place) => {
    const eagerness = (place * 7 + 9) % 11
    return days
      .filter((_, ago) => (ago * 3 + place) % 11 < eagerness && (ago > 0 || userId !== idOf('我')))
      .map((day) => ({ userId, day }))
  })
}

export function earlierCircles(): Circle[] {
  const nextId = idsFrom(1_871_500_000_000_510_001n)
  const nextPartId = idsFrom(1_871_500_000_000_520_001n)
  return linesOf(lines).map((line, turn) => {
    const [category, subject, owner, size, address, pictures, description, cipher = ''] =
      line.split('|')
    const [count, mostMembers] = size.split('/').map(Number)
    const ownerId = idOf(owner)
    const cityCode = residents.find(({ id }) => id === ownerId)?.cityCode ?? '310101'
    const { city, province, latitude, longitude } = districts.find(({ code }) => code === cityCode)!
    const regulars = turn ? [] : circleTalk().map(({ sender }) => sender)
    if (joined.includes(subject)) regulars.push(idOf('我'))
    const others = crowd(count, owner === '我' ? 0 : turn)
    const memberIds = [...new Set([ownerId, ...regulars, ...others])].slice(0, count)
    const at = hoursAgo(500 + turn * 131.3)
    return {
      id: nextId(),
      subject,
      description,
      categoryId: circleCategories.find(({ title }) => title === category)!.id,
      pictures: pictures.split(' ').map(pictureAt),
      ownerId,
      memberIds,
      mostMembers,
      cipher,
      address,
      cityCode,
      cityName: city || province,
      latitude,
      longitude,
      at,
      likes: crowd(count - 4, turn).map((userId) => ({ id: nextPartId(), userId, at, read: true })),
      activities: linesOf(activities[subject] ?? '').map((entry) => {
        const [hours, ...words] = entry.split(' ')
        const content = words.join(' ')
        return { id: nextPartId(), writerId: ownerId, content, at: hoursAgo(Number(hours)) }
      }),
      clockIns: earlierClockIns(memberIds, at),
    }
  })
}
