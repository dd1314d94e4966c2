/** What users tell the platform in the help centre, and what its staff replies. */
import type { FeedbackForm, FeedbackType } from '../../../src/api/mine'
import { refuse } from '../../answer'
import { isStored } from '../../storage'
import { demoUser } from '../account/accounts'
import { newId, now, seeded } from '../state'

export interface Feedback {
  id: string
  userId: string
  type: FeedbackType
  content: string
  pictures: string[]
  at: number
  reply?: { content: string; at: number }
}

export const feedbackTypes = [
  '功能异常',
  '产品建议',
  '订单与支付',
  '教练与课程',
  '运动记录',
  '其他问题',
].map((name, index): FeedbackType => ({ id: String(index + 1), name }))

const hoursAgo = (hours: number) => now() - hours * 3_600_000

const feedback = seeded((): Feedback[] => [
  {
    id: '1899365001120030002',
    userId: demoUser.id,
    type: feedbackTypes[1],
    content: '希望跑步时可以每公里语音播报配速，这样就不用总是掏手机看了。',
    pictures: [],
    at: hoursAgo(27.4),
  },
  {
    id: '1899365001120030001',
    userId: demoUser.id,
    type: feedbackTypes[4],
    content: '昨晚在高架桥下面跑步，轨迹有一小段偏到了马路对面，会影响里程吗？',
    pictures: [],
    at: hoursAgo(271.7),
    reply: {
      content:
        '你好，高架和高楼会遮挡定位信号。误差较大的定位点不会计入里程，建议尽量选择开阔的路线。感谢你的反馈！',
      at: hoursAgo(268.2),
    },
  },
])

/** The latest first. */
export const feedbackFrom = (userId: string) => feedback().filter((one) => one.userId === userId)

export function sendFeedback(userId: string, { type: typeId, content, imgs }: FeedbackForm) {
  const type = feedbackTypes.find(({ id }) => id === typeId) ?? refuse('请选择反馈类型')
  const pictures = imgs ? imgs.split(',') : []
  if ([...content].length > 300) refuse('问题描述不能超过300字')
  if (pictures.length > 9 || !pictures.every(isStored)) refuse('图片无效，请重新上传')
  feedback().unshift({ id: newId(), userId, type, content, pictures, at: now() })
}
