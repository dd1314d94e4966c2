import { shallowRef } from 'vue'
import { Failure } from './failure'
import { noConnection as noLine, openLink, type Link } from './im/link'
import { thrownOut } from './im/message'

/** The service behind the chats of live rooms. What is said there comes from the backend only. */

export interface RoomMessage {
  ID: string
  /** A line of the chat, or a command to the room. */
  type: 'TIMTextElem' | 'TIMCustomElem'
  /** "GROUP" and the room's id, or "C2C" and the user who wrote. */
  conversationID: string
  payload: { text?: string; description?: string; data?: string }
  /** Who speaks, as JSON text. */
  cloudCustomData?: string
  isRead: boolean
}

export interface RoomEvents {
  /** The user is logged in; after `login` has resolved. */
  SDK_READY: undefined
  MESSAGE_RECEIVED: RoomMessage[]
  GROUP_LIST_UPDATED: { groupID: string }[]
  KICKED_OUT: { type: 'multipleAccount' }
}

type Handler<Event extends keyof RoomEvents> = (event: { data: RoomEvents[Event] }) => void

export interface ChatRooms {
  /** A living value: the user is logged in and there is a line. Each loss also ends the stay in rooms. */
  isReady: () => boolean
  /**
   * Resolves as soon as there is a line, and at once for the user who is logged in on this phone
   * already.
   */
  login: (user: { userID: string; userSig: string }) => Promise<void>
  logout: () => Promise<void>
  on: <Event extends keyof RoomEvents>(event: Event, handler: Handler<Event>) => void
  off: <Event extends keyof RoomEvents>(event: Event, handler: Handler<Event>) => void
  joinGroup: (room: {
    groupID: string
    type: 'AVChatRoom'
  }) => Promise<{ data: { status: 'JoinedSuccess' } }>
  updateMyProfile: (profile: {
    nick?: string
    avatar?: string
    role?: number
    selfSignature?: string
  }) => Promise<void>
  /** The latest messages of a conversation, the newest first. */
  getMessageList: (of: {
    conversationID: string
    count: number
  }) => Promise<{ data: { messageList: RoomMessage[] } }>
  setMessageRead: (of: { conversationID: string }) => Promise<void>
}

interface Session {
  userID: string
  link: Link
  /** Settles when the service has let the user in, or hasn't. */
  entered: Promise<void>
  giveUp: () => void
}

const noConnection = '聊天室连接失败，请稍后重试'

export function createChatRooms(appId: number): ChatRooms {
  const handlers = new Map<keyof RoomEvents, Set<Handler<never>>>()
  const handlersOf = (event: keyof RoomEvents) =>
    handlers.get(event) ?? handlers.set(event, new Set()).get(event)!
  const emit = <Event extends keyof RoomEvents>(event: Event, data: RoomEvents[Event]) =>
    handlersOf(event).forEach((handler) => handler({ data } as never))

  let session: Session | undefined
  /** Who went on to another phone, and isn't fetched back until they sign in anew. */
  let goneWith: string | undefined
  const isReady = shallowRef(false)

  async function ask<Answer>(question: string, input: object) {
    const reply = await session?.link.ask(question, input)
    if (reply?.code !== 0)
      throw new Failure(
        reply && reply.code !== noLine ? 'refused' : 'noAnswer',
        (reply?.t as string | undefined) ?? noConnection,
      )
    return reply.t as Answer
  }

  function leave() {
    session?.link.close()
    session?.giveUp()
    session = undefined
    isReady.value = false
  }

  function enter(userID: string, userSig: string): Session {
    let isIn = false
    let letIn!: () => void
    let giveUp!: () => void
    const entered = new Promise<void>((resolve, reject) => {
      letIn = resolve
      giveUp = () => reject(new Failure('noAnswer', noConnection))
    })
    const link = openLink(
      'im/rooms',
      { appId, userID, userSig },
      {
        greeted() {
          isReady.value = true
          if (isIn) return
          isIn = true
          letIn()
          setTimeout(() => session?.link === link && emit('SDK_READY', undefined))
        },
        lost: () => void (isReady.value = false),
        ended(code) {
          leave()
          if (code === thrownOut) goneWith = userID
          if (isIn && code === thrownOut) emit('KICKED_OUT', { type: 'multipleAccount' })
        },
        told: (event, data) => emit(event as keyof RoomEvents, data),
      },
    )
    return { userID, link, entered, giveUp }
  }

  return {
    isReady: () => isReady.value,
    async login({ userID, userSig }) {
      if (userID === goneWith) throw new Failure('refused', '账号已在其他设备登录')
      if (session?.userID !== userID) {
        leave()
        session = enter(userID, userSig)
      }
      return session.entered
    },
    async logout() {
      goneWith = undefined
      leave()
    },
    on: (event, handler) => void handlersOf(event).add(handler),
    off: (event, handler) => void handlersOf(event).delete(handler),
    async joinGroup({ groupID }) {
      return { data: { status: await ask<'JoinedSuccess'>('joinGroup', { groupID }) } }
    },
    updateMyProfile: (profile) => ask('updateMyProfile', { profile }),
    getMessageList: async (of) => ({
      data: { messageList: await ask<RoomMessage[]>('getMessageList', of) },
    }),
    setMessageRead: (of) => ask('setMessageRead', of),
  }
}
