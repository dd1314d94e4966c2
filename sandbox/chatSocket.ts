import { randomUUID } from 'node:crypto'
import type { IncomingMessage } from 'node:http'
import type { WebSocket } from 'ws'
import { thrownOut, wrongToken, sentState, type ConversationType } from '../src/host/im/message'
import { isInert } from './media'
import { holdShort, mostText, onSocket } from './sockets'
import { keepFile, mostInFile } from './storage'
import type { Account } from './world/account/accounts'
import * as chat from './world/messages/chat'
import * as rooms from './world/messages/chatRooms'
import { chatTokens, roomSignatures } from './world/messages/chatTokens'
import { draftOf } from './world/messages/drafts'
import { seeded } from './world/state'

/** Carries the two chat services to the phones. What was proved at the greeting is who asks. */

interface Client {
  user: string
  greeting: Record<string, unknown>
  phone: string
  socket: WebSocket
  /** Live rooms that it has entered. */
  rooms: Set<string>
  /** How far in the log of messages this line has told; not yet all of it was heard. */
  toldTo?: number
  /** Characters of messages that it was told since it last confirmed to have heard all. */
  unheard: number
  /** It is still being told of what it has missed. */
  isBehind: boolean
}

interface Frame {
  id: number
  ask: string
}

interface Service {
  path: string
  /** Whose greeting it is; nobody's once the login has ended. */
  prove: (greeting: Record<string, unknown>) => Account | undefined
  /** Whether it was somebody's at any time. */
  isKnown: (greeting: Record<string, unknown>) => boolean
  greeted?: (client: Client, greeting: Record<string, unknown>) => void
  answers: Record<string, (client: Client, input: never, bytes: Buffer) => unknown>
}

const tell = ({ socket }: Client, event: string, data?: unknown) =>
  socket.send(JSON.stringify({ event, data }))

const refused = 1
/** Of one phone, besides the latest: the app open in several windows. */
const mostLines = 4

/** An answer that reports a failure, with what there is to say of it. */
class Failure {
  constructor(
    readonly code: number,
    readonly t?: unknown,
  ) {}
}

function serve({ path, prove, isKnown, greeted, answers }: Service) {
  const clients = new Set<Client>()
  /** The phone on which each account greeted last. It stays on one. */
  const inUse = seeded(() => new Map<string, string>())

  const of = (user: string) => [...clients].filter((client) => client.user === user)
  /** But for those whose login has ended, or who were banned. */
  const listening = () => [...clients].filter(({ greeting }) => prove(greeting)?.status)

  function throwOut(client: Client) {
    clients.delete(client)
    tell(client, 'thrownOut')
    client.socket.close()
  }

  function greet(socket: WebSocket, greeting: Record<string, unknown>): Client | Failure {
    const account = prove(greeting)
    // Its login ended while its line was lost: the account has gone on to another phone.
    if (!account && greeting.isBack && isKnown(greeting)) return new Failure(thrownOut)
    if (!account?.status) return new Failure(wrongToken)
    const { id: user } = account
    const phone = String(greeting.phone)
    if (phone.length > chat.longestId) return new Failure(wrongToken)
    // A phone that only lost its connection must not take the account back from another one.
    if (greeting.isBack && inUse().get(user) !== phone) return new Failure(thrownOut)
    inUse().set(user, phone)
    for (const other of of(user)) if (other.phone !== phone) throwOut(other)
    // Those that were lost without a goodbye, or have a file on its way without end.
    for (const { socket: old } of of(user).slice(0, -mostLines)) old.terminate()
    const rooms = new Set<string>()
    const client = { user, greeting, phone, socket, rooms, unheard: 0, isBehind: true }
    clients.add(client)
    return client
  }

  function connected(socket: WebSocket, request: IncomingMessage) {
    const trust = holdShort(request)
    let client: Client | undefined
    /** What announced the bytes that follow it. */
    let announced: Frame | undefined

    const reply = ({ id }: Frame, answer: unknown) => {
      const body = answer instanceof Failure ? answer : { code: 0, t: answer }
      socket.send(JSON.stringify({ id, ...body }))
    }

    function take(frame: Frame, bytes?: Buffer) {
      if (!client) {
        const greeting = greet(socket, frame as never)
        reply(frame, greeting instanceof Failure ? greeting : greeting.user)
        if (greeting instanceof Failure) return
        client = greeting
        trust()
        greeted?.(client, frame as never)
      } else if (!prove(client.greeting)?.status) {
        socket.close()
      } else if (frame.ask === 'areYouThere') {
        reply(frame, true)
      } else if (frame.ask === 'store' && !bytes) {
        announced = frame
      } else {
        reply(frame, answers[frame.ask](client, frame as never, bytes!))
      }
    }

    socket.on('message', (data: Buffer, isBinary) => {
      if (!isBinary && data.length > mostText) return socket.close(1009)
      let frame: Frame | undefined
      try {
        frame = isBinary ? announced : (JSON.parse(data.toString()) as Frame)
        take(frame!, isBinary ? data : undefined)
      } catch (error) {
        // Without its message, which may quote a token.
        console.error(`The sandbox can't answer a frame of ${path}: ${(error as Error).name}`)
        // Who was hung up on would come back and send the same.
        if (client && frame) reply(frame, new Failure(refused))
        else socket.close()
      }
    })
    socket.on('close', () => client && clients.delete(client))
  }
  onSocket(path, connected, answers.store && mostInFile)

  return { listening, throwOut: (user: string) => of(user).forEach(throwOut) }
}

// Messages

const messages = serve({
  path: '/im/messages',
  prove: ({ token }) => chatTokens.ownerOf(token),
  isKnown: ({ token }) => chatTokens.isKnown(token),
  greeted(client, { heardTo }) {
    chat.hear(client.user, client.phone, heardTo)
    bringNews(client)
  },
  answers: {
    send({ user, phone }, { message }: { message: Record<string, unknown> }) {
      const sent = chat.send(user, draftOf(user, message), phone)
      return sent.sentStatus === sentState.failed ? new Failure(refused, sent) : sent
    },
    keep: ({ user, phone }, { message }: { message: Record<string, unknown> }) =>
      chat.keepUnsent(user, draftOf(user, message), phone),
    heard(client, { heardTo }: { heardTo: unknown }) {
      chat.hear(client.user, client.phone, heardTo)
      if (heardTo !== client.toldTo) return
      client.unheard = 0
      bringNews(client)
    },
    store({ user }, { type, extension }: { type: string; extension: string }, bytes) {
      const key = `chat/${randomUUID()}${/^\.\w{1,10}$/.test(extension) ? extension : ''}`
      const body = new Uint8Array(bytes)
      keepFile(key, { body, type: type && isInert(type) ? type : '', owner: user })
      return `/storage/${key}`
    },
    getConversations: ({ user }, input: never) => chat.listConversations(user, input),
    getMessages: ({ user }, input: never) => chat.listMessages(user, input),
    getMessageById: ({ user }, { messageId }: { messageId: number }) =>
      chat.findMessage(user, messageId),
    getUnreadCountByConversationTypes: (
      { user },
      { conversationTypes }: { conversationTypes: ConversationType[] },
    ) => chat.countUnread(user, conversationTypes),
    clearUnreadCount: ({ user }, { timestamp, ...of }: chat.Chat & { timestamp: number }) =>
      chat.markRead(user, of, timestamp),
    clearMessages: ({ user }, { timestamp, ...of }: chat.Chat & { timestamp: number }) =>
      chat.clearChat(user, of, timestamp),
    removeConversation: ({ user }, of: chat.Chat) => chat.removeChat(user, of),
    getConversationTopStatus: ({ user }, of: chat.Chat) => chat.viewOf(user, of).top,
    changeConversationTopStatus: ({ user }, { top, ...of }: chat.Chat & { top: boolean }) =>
      void (chat.viewOf(user, of).top = top),
    getConversationNotificationLevel: ({ user }, of: chat.Chat) =>
      chat.viewOf(user, of).notificationLevel,
    changeConversationNotificationLevel: (
      { user },
      { level, ...of }: chat.Chat & { level: 0 | 1 | 2 | 3 | 4 | 5 },
    ) => void (chat.viewOf(user, of).notificationLevel = level),
    sendGroupReadReceiptResponse: (
      { user },
      { messages: read }: { messages: { messageId: number }[] },
    ) => {
      const ids = read.map(({ messageId }) => messageId)
      chat.confirmRead(user, ids)
      return { message: chat.findMessage(user, ids.at(-1)!) }
    },
  },
})

/**
 * Characters of messages on their way to a phone at once. On a slow line, the answer to its question
 * for a sign of life would come too late behind more.
 */
const mostUnheard = 100_000

function bringNews(client: Client) {
  const { user, phone, toldTo, unheard, isBehind: offline } = client
  if (unheard >= mostUnheard) return
  const room = mostUnheard - unheard
  const { news, heardTo, size, isAll } = chat.newsFor(user, phone, toldTo, room)
  if (isAll) client.isBehind = false
  if (!news.length) return
  client.toldTo = heardTo
  client.unheard += size
  tell(client, 'received', { messages: news, offline, heardTo })
}

chat.onMessages((event, entry) => {
  for (const user of entry.readers) {
    const clients = messages.listening().filter((client) => client.user === user)
    if (event === 'recalled') {
      const recalled = { messages: [chat.seenBy(user, entry)], offline: false }
      clients.forEach((client) => tell(client, 'recalled', recalled))
    } else {
      clients.forEach(bringNews)
    }
  }
})

// Live rooms

const live = serve({
  path: '/im/rooms',
  prove({ userID, userSig }) {
    const owner = roomSignatures.ownerOf(userSig)
    return owner?.id === userID ? owner : undefined
  },
  isKnown: ({ userSig }) => roomSignatures.isKnown(userSig),
  answers: {
    joinGroup(client, { groupID }: { groupID: string }) {
      const verdict = rooms.admission(groupID, client.user)
      if (verdict !== true) return new Failure(refused, verdict)
      client.rooms.add(groupID)
      tell(
        client,
        'GROUP_LIST_UPDATED',
        [...client.rooms].map((id) => ({ groupID: id })),
      )
      return 'JoinedSuccess'
    },
    updateMyProfile: ({ user }, { profile }: { profile: object }) =>
      void rooms.profiles().set(user, profile),
    getMessageList: (
      { user },
      { conversationID, count }: { conversationID: string; count: number },
    ) => rooms.lettersIn(user, conversationID).slice(0, count),
    setMessageRead: ({ user }, { conversationID }: { conversationID: string }) =>
      rooms.readLetters(user, conversationID),
  },
})

rooms.onRoomMessages((to, message) => {
  const hears = (client: Client) =>
    'room' in to ? client.rooms.has(to.room) : client.user === to.user
  for (const client of live.listening())
    if (hears(client)) tell(client, 'MESSAGE_RECEIVED', [message])
})

/** Ends an account's time on its phone, as if it had come up on another one. */
export function throwOut(user: string) {
  messages.throwOut(user)
  live.throwOut(user)
}
