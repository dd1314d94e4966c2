import type { ClassConfirmInfo, CoachRequestType } from '@/api/message'
import { isText, jsonIn, optional, recordOf } from '@/common/query'

/** A coach's request, as a notice carries it. */
export interface CoachRequest {
  type: CoachRequestType
  messageId: string
  coachId: string
  /** What is answered: the coach, or the lesson. */
  extraId: string
  time: string
  text: string
  /** Who asks to become the user's coach. */
  coach?: Card
  lesson?: ClassConfirmInfo
}

type Card = Partial<Record<'imgUrl' | 'title' | 'description', string | null>>

interface Notice {
  id: string
  time: string
  serviceTag: string
  content: { type: CoachRequestType; text: string; content?: Card | null }
}

const someText = optional(isText)
const isNotice = recordOf<Notice>({
  id: isText,
  time: isText,
  serviceTag: isText,
  content: recordOf<Notice['content']>({
    type: (type) => type === 6 || type === 83,
    text: isText,
    content: optional(recordOf<Card>({ imgUrl: someText, title: someText, description: someText })),
  }),
})
const isLesson = recordOf<ClassConfirmInfo>({ coachId: isText, address: isText, time: isText })

/** Undefined for a text that holds no request. */
export function requestIn(info?: string): CoachRequest | undefined {
  const notice = jsonIn(info, isNotice)
  if (!notice) return undefined
  const { type, text, content: card } = notice.content
  const request = {
    type,
    text,
    time: notice.time,
    messageId: notice.id,
    extraId: notice.serviceTag,
  }
  if (type === 6) return { ...request, coachId: notice.serviceTag, coach: card ?? undefined }
  const lesson = jsonIn(card?.description ?? undefined, isLesson)
  return lesson && { ...request, coachId: lesson.coachId, lesson }
}

export const wordings = {
  6: {
    heading: '绑定教练',
    confirm: '确认绑定',
    states: ['', '已绑定', '已拒绝'],
    confirmed: '教练绑定成功',
    refused: '教练绑定已拒绝',
  },
  83: {
    heading: '确定上课时间和地点',
    confirm: '确认',
    states: ['', '已确认', '已拒绝'],
    confirmed: '确认成功',
    refused: '拒绝成功',
  },
} satisfies Record<CoachRequestType, object>
