import type { InformReport } from '../../../src/api/community'
import { refuse } from '../../answer'
import { isStored } from '../../storage'
import { demoUser } from '../account/accounts'
import { orderOf } from '../orders/orders'
import { newId, now, seeded } from '../state'

export interface Complaint {
  id: string
  userId: string
  type: number
  /** The order, post, person or chat. Empty for a complaint to the platform. */
  serviceId: string
  causes: string[]
  content: string
  pictures: string[]
  /** When it was sent, taken up and settled, as far as it has come. */
  reached: number[]
}

const lesson = ['教练迟到或早退', '服务态度差', '教学不专业', '诱导私下交易', '言行骚扰']
const conduct = ['色情低俗', '辱骂攻击', '广告引流', '涉嫌诈骗', '违法违规']

/** By the type of the complaint. */
const kinds: Record<number, { causes: string[]; isOfOrder?: true }> = {
  1: { causes: [...lesson, '非本人授课', '存在安全隐患', '费用争议'], isOfOrder: true },
  2: { causes: [...lesson, '画面或声音异常', '非本人授课', '费用争议'], isOfOrder: true },
  4: { causes: [...conduct, '危险动作', '内容与标题不符'] },
  5: { causes: [...conduct, '不实信息', '抄袭侵权', '泄露隐私'] },
  6: { causes: [...lesson, '场地与描述不符', '存在安全隐患', '费用争议'], isOfOrder: true },
  7: { causes: [...conduct, '恶意骚扰', '诱导私下交易'] },
  8: { causes: [...conduct, '照片或资料虚假', '恶意骚扰', '疑似未成年人'] },
  9: { causes: [...conduct, '冒充他人', '头像或昵称违规', '恶意骚扰'] },
}

const kindOf = (type: number) => kinds[type] ?? refuse('不支持该举报类型')

export const causesOf = (type: number) => [...kindOf(type).causes, '其他']

/** The demo user's, to the platform. */
const earlier = (cause: string, content: string, hoursAgo: number[]): Complaint => ({
  id: newId(),
  userId: demoUser.id,
  type: 1,
  serviceId: '',
  causes: [cause],
  content,
  pictures: [],
  reached: hoursAgo.map((hours) => now() - hours * 3_600_000),
})

const complaints = seeded(() => [
  earlier('诱导私下交易', '有人自称是平台教练，加我好友后让我直接转账买课。', [20.6, 18.1]),
  earlier('费用争议', '想确认一下上门课程的路费是怎么计算的。', [412.3, 409.8, 388.5]),
])

/** The latest first. */
export const complaintsOf = (userId: string) => complaints().filter((one) => one.userId === userId)

export const isSettled = ({ reached }: Complaint) => reached.length === 3

/** Sent → taken up → settled. */
export function moveComplaintOn(complaint: Complaint) {
  if (!isSettled(complaint)) complaint.reached.push(now())
}

const listIn = (text: string) => (text ? text.split(',') : [])

export function complain(userId: string, { serviceId, content, ...report }: InformReport) {
  const type = Number(report.type)
  const causes = listIn(report.cause)
  const pictures = listIn(report.imgUrls)
  const offered = causesOf(type)
  if (!causes.length || causes.some((cause) => !offered.includes(cause))) refuse('请选择举报原因')
  if ([...content].length > 200) refuse('举报描述不能超过200字')
  if (pictures.length > 9 || !pictures.every(isStored)) refuse('截图无效，请重新上传')
  if (!serviceId && type !== 1) refuse('举报对象不存在')
  if (serviceId && kindOf(type).isOfOrder) orderOf(userId, serviceId)
  complaints().unshift({
    id: newId(),
    userId,
    type,
    serviceId,
    causes,
    content,
    pictures,
    reached: [now()],
  })
}
