import { thrownOut, messageKind, type ImMessage, type MessageType } from './message'
import { openSession, type Emit, type EngineEvents, type Session } from './session'

/** What an operation answers at once: 0 accepted, 1 wrong argument, 2 destroyed, 3 can't do it. */
export type ResultCode = 0 | 1 | 2 | 3

export interface Engine {
  /**
   * Runs the operation of this name with its arguments in their order, the callbacks last. A
   * question calls `onSuccess` or `onError`, a change the callback that belongs to it.
   */
  perform: (operation: string, ...values: unknown[]) => ResultCode
  /** A message to fill and send. Undefined while no account is connected. */
  createMessage: (operation: string, ...values: unknown[]) => ImMessage | ResultCode | undefined
  /** One handler an event: a new one replaces it. */
  on: <Event extends keyof EngineEvents>(
    event: Event,
    handler: (happened: EngineEvents[Event]) => void,
  ) => void
  destroy: () => ResultCode
}

type Check = (value: unknown) => boolean

const integer: Check = Number.isInteger
const number: Check = Number.isFinite
const text: Check = (value) => typeof value === 'string'
const flag: Check = (value) => typeof value === 'boolean'
const record: Check = (value) => typeof value === 'object' && value !== null
const listOf = (check: Check) => (value: unknown) => Array.isArray(value) && value.every(check)
const optional = (check: Check) => (value: unknown) => value === undefined || check(value)

/** The arguments of an operation in their order, each with its type. */
type Arguments = Record<string, Check>

/** The arguments by their names; undefined when one has the wrong type. */
function named(takes: Arguments, values: unknown[]) {
  const names = Object.keys(takes)
  if (!names.every((name, index) => takes[name](values[index]))) return undefined
  return Object.fromEntries(names.map((name, index) => [name, values[index]]))
}

const chat = { type: integer, targetId: text, channelId: optional(text) }
const chats = { conversationTypes: listOf(integer), channelId: optional(text) }

/**
 * What the engine can do: the arguments and, for a change, the callback that tells its end. The
 * service answers whatever the engine doesn't do itself.
 */
const operations: Record<string, [takes: Arguments, done?: string]> = {
  connect: [{ token: text, timeout: integer }],
  disconnect: [{ receivePush: flag }],
  registerNativeCustomMessage: [{ identifier: text, persistentFlag: integer }],
  sendMessage: [{ message: record }],
  sendMediaMessage: [{ message: record }],
  getConversations: [{ ...chats, startTime: integer, count: integer }],
  removeConversation: [chat, 'onConversationRemoved'],
  clearMessages: [{ ...chat, timestamp: integer, policy: integer }, 'onMessagesCleared'],
  clearUnreadCount: [{ ...chat, timestamp: integer }, 'onUnreadCountCleared'],
  getUnreadCountByConversationTypes: [{ ...chats, contain: flag }],
  getConversationTopStatus: [chat],
  changeConversationTopStatus: [{ ...chat, top: flag }, 'onConversationTopStatusChanged'],
  getConversationNotificationLevel: [chat],
  changeConversationNotificationLevel: [
    { ...chat, level: integer },
    'onConversationNotificationLevelChanged',
  ],
  getMessages: [{ ...chat, sentTime: integer, order: integer, policy: integer, count: integer }],
  getMessageById: [{ messageId: integer }],
  sendGroupReadReceiptResponse: [
    { targetId: text, channelId: optional(text), messages: listOf(record) },
    'onGroupReadReceiptResponseSent',
  ],
}

/** The content of each kind of message. */
const kinds: Record<string, [MessageType, Arguments]> = {
  createTextMessage: [messageKind.text, { text }],
  createVoiceMessage: [messageKind.voice, { local: text, duration: number }],
  createImageMessage: [messageKind.picture, { local: text }],
  createSightMessage: [messageKind.video, { local: text, duration: number }],
  createLocationMessage: [
    messageKind.place,
    { longitude: number, latitude: number, poiName: text, thumbnail: text },
  ],
}

interface Input {
  token: string
  /** Seconds. */
  timeout: number
  identifier: string
  message: ImMessage
}

type Callbacks = Record<string, ((answer: object) => void) | undefined>

/** What is asked while no account is connected. */
const noAccount = { code: 30003, t: undefined }

/** What the app chooses. Servers, compression and makers' push services are a real phone's. */
export interface EngineOptions {
  naviServer: string
  fileServer: string
  statisticServer: string
  kickReconnectDevice: boolean
  compressOptions: Record<string, string>
  pushOptions: object
  enablePush: boolean
}

/** The app's messaging engine. It connects accounts, one at a time, and outlives them. */
export async function createEngine(appKey: string, { enablePush }: EngineOptions): Promise<Engine> {
  const handlers: { [Event in keyof EngineEvents]?: (happened: EngineEvents[Event]) => void } = {}
  const customKinds = new Set<string>()
  let session: Session | undefined
  let isDestroyed = false

  const emit: Emit = (event, happened) => {
    try {
      handlers[event]?.(happened)
    } catch (error) {
      // The app's mistake must not end the connection.
      reportError(error)
    }
  }

  /** The account went on to another phone: until the user signs in anew, it stays there. */
  let goneWith: string | undefined

  function leave() {
    session?.close()
    session = undefined
  }

  /** Answers where the engine itself does something; the rest is the service's. */
  const own: Record<string, (input: Input, callbacks: Callbacks) => void> = {
    /** For the account that is connected already nothing changes; another one ends its time. */
    async connect({ token, timeout }, { onDatabaseOpened, onConnected }) {
      if (token === goneWith) return onConnected?.({ code: thrownOut })
      if (session?.token !== token || !session.isOpen()) {
        leave()
        session = openSession(
          { appKey, token, timeout, customKinds, enablePush },
          (event, told) => {
            const { status } = told as EngineEvents['onConnectionStatusChanged']
            if (event === 'onConnectionStatusChanged' && status === thrownOut) goneWith = token
            emit(event, told)
          },
        )
      }
      const { connected } = session
      await Promise.resolve()
      onDatabaseOpened?.({ code: 0 })
      onConnected?.(await connected())
    },
    disconnect() {
      goneWith = undefined
      leave()
    },
    registerNativeCustomMessage: ({ identifier }) => customKinds.add(identifier),
    sendMessage: ({ message }, { onMessageSaved, onMessageSent }) =>
      session?.send(message, onMessageSaved, onMessageSent),
    sendMediaMessage: ({ message }, { onMediaMessageSaved, onMediaMessageSent }) =>
      session?.send(message, onMediaMessageSaved, onMediaMessageSent),
  }

  async function ask(operation: string, input: object, callbacks: Callbacks) {
    const { code, t } = (await session?.ask(operation, input)) ?? noAccount
    const done = operations[operation][1]
    if (done) callbacks[done]?.({ code, ...(t as object) })
    else if (code) callbacks.onError?.({ code })
    else callbacks.onSuccess?.({ t })
  }

  return {
    perform(operation, ...values) {
      if (isDestroyed) return 2
      if (!operations[operation]) return 3
      const [takes] = operations[operation]
      const input = named(takes, values)
      if (!input) return 1
      const callbacks = (values[Object.keys(takes).length] ?? {}) as Callbacks
      if (own[operation]) own[operation](input as unknown as Input, callbacks)
      else void ask(operation, input, callbacks)
      return 0
    },
    createMessage(operation, type, targetId, channelId, ...values) {
      if (isDestroyed) return 2
      const [messageType, takes] = kinds[operation]
      const content = named(takes, values)
      if (!named(chat, [type, targetId, channelId]) || !content) return 1
      if (!session?.isOpen()) return undefined
      return { conversationType: type, targetId, channelId, messageType, ...content } as ImMessage
    },
    on: (event, handler) => void Object.assign(handlers, { [event]: handler }),
    destroy() {
      leave()
      isDestroyed = true
      return 0
    },
  }
}
