import { colors } from '../../src/styles/tokens'
import { site, webPage } from '../h5'

const style = `<style>
  body { background: ${colors.page}; }
  h1 { margin: 4px 4px 0; }
  h1 + p { margin: 4px 4px 16px; color: ${colors.body}; font-size: 14px; }
  section { display: flex; gap: 14px; align-items: center; margin-bottom: 12px; padding: 16px;
    background: ${colors.white}; border-radius: 16px; }
  section img { width: 72px; height: 72px; }
  section b { flex: 0 0 36px; color: ${colors.success}; background: ${colors.successTint};
    border-radius: 50%; line-height: 36px; text-align: center; }
  h2 { margin: 0; font-size: 16px; }
  section p { margin: 0; color: ${colors.body}; font-size: 13px; line-height: 1.6; }
  .cover { display: block; width: calc(100% + 32px); aspect-ratio: 75 / 42; margin: -20px -16px 20px; }
</style>`

const step = (mark: string, title: string, text: string) =>
  `<section>${mark}<div><h2>${title}</h2><p>${text}</p></div></section>`

const guide = [
  ['coach', '约一位私教', '点底部中间的按钮，按距离和擅长挑选教练，到家、场馆、线上都能练。'],
  ['run', '记录每一次运动', '在首页开始跑步、徒步或骑行，轨迹、配速和消耗自动记下。'],
  ['food', '吃得明明白白', '记下三餐，就知道今天还能吃多少，练和吃两不误。'],
  ['friends', '找到运动搭子', '在社区晒出汗水、加入圈子，有人一起更容易坚持。'],
  ['energy', '攒能量换好礼', '每天签到、完成任务得能量，到能量商城兑换运动装备。'],
]

site.get('/userguide/index.html', (context) => {
  const steps = guide.map(([picture, title, text]) =>
    step(`<img src="/files/sorvek/site/guide-${picture}.png" alt="" />`, title, text),
  )
  const body = `${style}<h1>欢迎来到 Sorvek</h1><p>五件小事，带你轻松上手</p>${steps.join('')}`
  return context.html(webPage('新人指南', body))
})

const charityRun = [
  ['不用报名', '打开首页，选择“户外跑”，随时随地出发。'],
  ['跑多少都算', '不比速度，不限距离，走跑结合也可以。'],
  ['晒出你的路线', '跑完把记录发到社区，带动更多人一起跑。'],
  ['量力而行', '跑前热身，跑后拉伸；身体不适请立即停止。'],
]

site.get('/activity/run.html', (context) => {
  const steps = charityRun.map(([title, text], index) => step(`<b>${index + 1}</b>`, title, text))
  const body = `${style}<img class="cover" src="/files/sorvek/site/run.jpg" alt="" />
    <h1>用脚步为城市加油</h1><p>少开一天车，多跑一段路</p>${steps.join('')}`
  return context.html(webPage('城市公益跑', body))
})
