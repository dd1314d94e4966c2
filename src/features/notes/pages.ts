import type { ConversationType } from '@/host/im/message'

declare module '@/host/pages' {
  interface Queries {
    /** `id` is the note's. */
    'subPackages/dd/imContent': {
      userId: string
      name?: string
      conversationType: ConversationType
      groupId?: string
      id?: string
    }
  }
}
