import { refuse } from '../../answer'
import { now, seeded } from '../state'

/** What the platform tells all its users. */
export const announcements = [
  {
    id: '1871600000000000001',
    title: '到家私教安全保障升级公告',
    publisher: 'Sorvek 安全中心',
    daysAgo: 2,
    html: `<p>亲爱的用户：</p>
<p>为了让每一节到家课程都更安心，我们升级了以下<strong>三项安全保障</strong>，即日起对所有订单生效。</p>
<h3>一、教练资质复核</h3>
<p>所有上门教练均已完成实名认证与职业资格复核，您可以在教练主页查看证书。</p>
<h3>二、课程全程录音</h3>
<p>到家课程开始后将自动录音。录音加密保存，仅用于处理纠纷与投诉。</p>
<h3>三、一键报警</h3>
<p>上课期间可以在订单页点击「紧急求助」一键报警，我们会同时通知您的紧急联系人。</p>
<p>感谢您一直以来的信任，祝您运动愉快！</p>`,
  },
  {
    id: '1871600000000000002',
    title: '系统维护完成通知',
    publisher: 'Sorvek 运营团队',
    daysAgo: 18,
    html: `<p>本次系统维护已经完成，各项服务恢复正常。这次我们改进了：</p>
<ul><li>教练列表的加载速度</li><li>弱网环境下聊天消息的送达</li><li>退款进度的展示</li></ul>
<p>如果遇到问题，请在「我的」中联系客服。</p>`,
  },
]

/** Their dates don't move on with the clock. */
const firstRead = seeded(now)

export function announcementWith(id: string) {
  const found = announcements.find((known) => known.id === id) ?? refuse('通知不存在或已下架')
  return { ...found, at: new Date(firstRead() - found.daysAgo * 86_400_000).setHours(10, 0, 0, 0) }
}
