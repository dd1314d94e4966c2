import type { ConversationType } from '@/host/im/message'
import type { Quote } from './quote'

declare module '@/host/pages' {
  interface Queries {
    'subPackages/dd/imContent': {
      /** The other user. */
      userId: string
      name?: string
      conversationType: ConversationType
      groupId?: string
      /** The pair's take id. */
      id?: string
      /** Whose name for the user titles the notifications. A notification brings none. */
      otherUserId?: string
      /** The group was made just now. */
      isFirst?: 1
      /** The mood note that the next text comments on. */
      pl?: Quote
    }
  }
}
