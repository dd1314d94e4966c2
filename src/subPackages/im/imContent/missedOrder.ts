import { cardOf, type ChatMessage } from '@/chat/messages'
import { isNumeric, isText, jsonIn, optional, recordOf } from '@/common/query'

/** An order that its coach didn't take in time. */
interface MissedOrder {
  courseId: string | number
  coachId: string | number
  /** 7: with a free coach or at a gym. */
  type?: number | string | null
  cover?: string | null
  serviceName?: string | null
  /** Minutes. */
  duration?: number | string | null
  /** Yuan. */
  price?: number | string | null
}

const isId = (value: unknown): value is string | number => isText(value) || isNumeric(value)

const isMissedOrder = recordOf<MissedOrder>({
  courseId: isId,
  coachId: isId,
  type: optional(isNumeric),
  cover: optional(isText),
  serviceName: optional(isText),
  duration: optional(isNumeric),
  price: optional(isNumeric),
})

/** Undefined when the card holds none that can be read. */
export const missedOrderIn = ({ extra }: ChatMessage) => jsonIn(cardOf(extra).order, isMissedOrder)
