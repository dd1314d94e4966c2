import { personNamed } from '../../community/people'
import { hoursAgo, idsFrom, linesOf, pictureAt } from '../../community/seeds/seeding'
import { seeded } from '../../state'
import type { Note } from '../note'

/** A line a note: who threw it, what it says, and perhaps a picture. */
const lines = `
山野阿青|山顶的风把烦心事都吹走了。捡到这条的你，今天过得好吗？|hike-f-1
奥森十公里|零下三度跑完十公里，睫毛都结了霜。有人也在冬练吗？
柠檬气泡水|第一次一口气跑完三公里！没人可以分享，就扔到这里吧|run-f-2
拳击手小北|改了一天的需求，晚上全还给了沙袋。你们都怎么解压？
西湖晨跑团阿南|六点的湖边只有鸟叫和脚步声，想分你一半
棉花糖女士|五十五岁才学会下犬式，什么时候开始都不晚
跳绳的阿凯|连续跳绳第两百天，求一句夸奖
周末不宅家的长名字徒步爱好者|周六想去走一条新路线，有没有不怕早起的朋友
桃桃不吃糖|忍住了今天的第三杯奶茶，觉得自己可以写进历史
栗子的轻食厨房|今天的午饭，猜猜多少千卡？|meal-3
阿哲在跑步|跑到三十公里的时候，你们脑子里都在想什么？
一颗西柚|睡前做了十分钟冥想，把这份安静送给你
老陈的铁馆日记|练了九年，最难举起的还是早上的被子
Mia爱普拉提|看到这条的朋友，现在把背挺直，肩膀放下来
风一样的大刘|顺风的时候以为自己变强了，掉头才知道是风
小鹿乱撞|新学的舞总差半拍，有没有同样四肢不熟的人
早八人的自救|办了年卡只去过两次，谁来骂醒我
糯米团子|娃睡了，终于有二十分钟是自己的
泳池里的鱼|水里是一天中唯一收不到消息的地方
七七要变强|今天拉起了第六个引体向上！|lift-f-4
芝士不加班|准点下班去流汗，是我对生活最大的反抗
羽球老周|三缺一，今晚八点，水平不限，心态要好
晚风与单车|追着落日骑了二十公里，还是没追上
大力水手Leo|练腿日的第二天，楼梯是我最大的敌人`

export const strangersNotes = seeded(() => {
  const nextId = idsFrom(1_790_000_000_000_100_001n)
  return linesOf(lines).map((line, place): Note => {
    const [name, txtMsg, picture] = line.split('|')
    const { id: userId, cityCode } = personNamed(name)
    const imgMsg = picture && pictureAt(picture)
    return { id: nextId(), userId, cityCode, txtMsg, imgMsg, at: hoursAgo(place + 1) }
  })
})
