import type { ConversationType } from '@/host/im/message'

declare module '@/host/pages' {
  interface Queries {
    /** Without `userId` the own home. `groupId` and `id` are those of the pair's chat. */
    'subPackages/dd/myHome': {
      userId?: string
      conversationType?: ConversationType
      groupId?: string
      id?: string
      /** "im": opened from the chat, which takes its place again. */
      source?: string
    }
    /** With `type` the user's followers, without it whom the user follows. */
    'subPackages/dd/fans': { type?: 1 }
  }
}
