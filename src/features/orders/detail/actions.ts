import type { OrderKind } from '@/api/order'
import { $p } from '@/common/public'
import { chatKind } from '@/host/im/message'
import { toast } from '@/host/overlays'
import { push } from '@/host/pages'

// Where the details of all kinds of orders lead.

/** All empty until a coach has taken a published order. */
interface WithCoach {
  coachId: string
  coachName: string
  coachShowName: string
  coachPhone: string
  coachAvatar: string
}

const noCoachYet = () => toast('暂无教练接单，请耐心等待')

export function toIM({ coachId, coachName, coachShowName, coachPhone }: WithCoach) {
  if (!coachId) return noCoachYet()
  void push('subPackages/im/imContent', {
    name: coachShowName || coachName,
    userId: coachId,
    conversationType: chatKind.private,
    phone: coachPhone,
  })
}

export function toPhone({ coachId, coachPhone }: WithCoach) {
  if (coachPhone) $p.maskPhone(String(coachPhone))
  else if (coachId) toast('教练暂未留下电话，请发消息联系')
  else noCoachYet()
}

export const toService = () => push('subPackages/mine/siderBar/helpIndex')

export function toReward(order: WithCoach & { orderNumber: string }, type: OrderKind) {
  const { orderNumber, coachId, coachName, coachAvatar } = order
  void push('subPackages/order/reward', { orderNumber, coachId, coachName, coachAvatar, type })
}

export const lookHeahlt = (order: { orderNumber: string; newQuestionnaire: boolean }) =>
  push(`subPackages/order/lookResult/evaluation${order.newQuestionnaire ? '1' : ''}`, {
    orderNumber: order.orderNumber,
  })
