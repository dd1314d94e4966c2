import { nextTick } from 'vue'
import { notify as showNotification } from '../push'
import { ignoreFailure } from '../failure'
import { extensionOf, keepFile, readFile } from '../files'
import { keepForLater, keptFiles, type KeptFile } from '../keptFiles'
import { appState } from '../lifecycle'
import { getStored, removeStored, setStored } from '../storage'
import { coverOf } from './cover'
import { noConnection, openLink, type Link, type Reply } from './link'
import {
  connected,
  sentState,
  messageKind,
  type ConversationType,
  type ImMessage,
  type NotificationLevel,
} from './message'

export interface EngineEvents {
  /** `offline`: it was sent while this phone was away. */
  onMessageReceived: { message: ImMessage; offline: boolean }
  onRemoteMessageRecalled: { message: ImMessage }
  /** 0: connected, also after a loss; 4: thrown out by another phone; 5: the token proves nobody. */
  onConnectionStatusChanged: { status: number; code: number }
}

export type Emit = <Event extends keyof EngineEvents>(
  event: Event,
  happened: EngineEvents[Event],
) => void

interface Connected {
  code: number
  userId?: string
}

type Sent = (event: { code: number; message: ImMessage }) => void

/** A message that the service hasn't taken yet. */
interface Letter {
  message: ImMessage
  sent?: Sent
  isUnderWay?: boolean
  /** Ends its wait for a connection. */
  limit: ReturnType<typeof setTimeout>
  /** What is behind it, for the app's next start. */
  file?: Promise<KeptFile<FileAbout> | undefined>
}

type FileAbout = Record<'messageId', string>

/** Ms after which a message would say what isn't so any more. */
const longestWait = 10 * 60_000

interface News {
  messages: ImMessage[]
  offline: boolean
  /** Where the service's count stands after them. */
  heardTo?: number
}

declare module '../storage' {
  /** Of a token's account. */
  interface Stored {
    chatOwner: { token: string; userId: string }
    /** What the user wrote that waits for a line. */
    chatLetters: { token: string; messages: ImMessage[] }
  }
}

/** Undefined when it is another token's. */
function keptOf<Name extends 'chatOwner' | 'chatLetters'>(name: Name, token: string) {
  const kept = getStored(name)
  return kept && kept.token === token ? kept : undefined
}

/** Whose messages are asked for, and from where: `policy` 0 from this phone, which has what waits. */
interface MessagesAsked {
  type: ConversationType
  targetId: string
  policy: number
}

/** An account's time on this phone. All that the engine knows of an account goes with it. */
export interface Session {
  token: string
  /** Settles when the connection stands or can't be had for now; it is tried on without end. */
  connected: () => Promise<Connected>
  isOpen: () => boolean
  ask: Link['ask']
  /**
   * Without a connection the message goes out with the next one. `sent` comes when that has ended, and
   * again for a message that had arrived after all.
   */
  send: (
    draft: ImMessage,
    saved?: (event: { message: ImMessage }) => void,
    sent?: Sent,
  ) => Promise<void>
  close: () => void
}

const notConnected = 30002

interface SessionOptions {
  appKey: string
  token: string
  /** Seconds until somebody who waits for the first connection is told that there is none. */
  timeout: number
  /** The app's own kinds of messages; others of that sort arrive as unknown. */
  customKinds: Set<string>
  /** Notifications tell of messages while the app isn't on the screen. */
  enablePush: boolean
}

export function openSession(
  { appKey, token, timeout, customKinds, enablePush }: SessionOptions,
  emit: Emit,
): Session {
  /** Whose it is. Known from the last time until the service says it again. */
  let userId = keptOf('chatOwner', token)?.userId ?? ''
  let isOpen = true
  let isGreeted = false
  /** In the order in which they were written. */
  const letters = new Set<Letter>()

  let settle: (outcome: Connected) => void
  const first = new Promise<Connected>((resolve) => (settle = resolve))
  const limit = setTimeout(() => settle({ code: notConnected }), timeout * 1000)

  // One after another, so that watchers of the store see each message.
  let told: Promise<void> = Promise.resolve()
  const tell: Emit = (event, happened) => {
    told = told.then(() => {
      if (isOpen) emit(event, happened)
      return nextTick()
    })
  }

  /** `heardTo`: how far this phone has heard, in the service's own count. */
  const greeting: { appKey: string; token: string; heardTo?: number } = { appKey, token }

  /** They outlive the app, but not the login. */
  function keepLetters() {
    const messages = [...letters].map(({ message }) => message)
    if (isOpen && messages.length) setStored('chatLetters', { token, messages })
    else removeStored('chatLetters')
  }

  function take(message: ImMessage, sent?: Sent) {
    const waits = message.sentTime + longestWait - Date.now()
    const letter: Letter = { message, sent, limit: setTimeout(() => giveUp(letter), waits) }
    letters.add(letter)
    return letter
  }
  for (const message of keptOf('chatLetters', token)?.messages ?? []) take({ ...message })
  keepLetters()

  /** A file's path ends with the app: what was kept of the last run gets new ones. */
  async function findFiles(written: Letter[]) {
    for (const file of await keptFiles<FileAbout>('chats')) {
      const { messageId } = file.about
      const letter = written.find(({ message }) => String(message.messageId) === messageId)
      const content = letter && (await file.read().catch(ignoreFailure))
      if (content) {
        letter.file = Promise.resolve(file)
        letter.message.local = keepFile(content, extensionOf(letter.message.local ?? ''))
      } else await file.forget()
    }
  }
  const filesFound = findFiles([...letters])

  async function keepFileOf({ messageId, local }: ImMessage) {
    const file = local && (await readFile(local).catch(ignoreFailure))
    return file ? keepForLater('chats', file, { messageId: String(messageId) }) : undefined
  }

  /** The service knows it again by its id: its answer may have been lost. */
  async function post(letter: Letter) {
    if (letter.isUnderWay) return
    letter.isUnderWay = true
    const { code, t } = await deliver(letter.message)
    letter.isUnderWay = false
    if (code === noConnection && isOpen) return
    letters.delete(letter)
    keepLetters()
    clearTimeout(letter.limit)
    void letter.file?.then((file) => file?.forget())
    tellSent(letter, code, t as ImMessage | undefined)
  }

  function tellSent({ message, sent }: Letter, code: number, stored?: ImMessage) {
    const { local } = message
    const outcome = { ...(stored ?? { ...message, sentStatus: sentState.failed }), local }
    sent?.({ code, message: outcome })
    // A chat that was opened meanwhile shows it as on its way. What the service has, it gets from there.
    if (local || !stored) tell('onMessageReceived', { message: outcome, offline: true })
  }

  /** The service keeps it with its mark once it can, unless it had arrived. */
  function giveUp(letter: Letter) {
    letter.message.sentStatus = sentState.failed
    tellSent(letter, noConnection)
  }

  const link = openLink('im/messages', greeting, {
    greeted(id) {
      userId = id
      isGreeted = true
      setStored('chatOwner', { token, userId: id })
      clearTimeout(limit)
      letters.forEach(post)
      settle({ code: 0, userId })
      emit('onConnectionStatusChanged', { status: connected, code: 0 })
    },
    lost() {
      isGreeted = false
    },
    ended(code) {
      emit('onConnectionStatusChanged', { status: code, code })
      close(code)
    },
    told(event, { messages, offline, heardTo }: News) {
      for (const sent of messages) {
        const isUnknown =
          sent.messageType === messageKind.own && !customKinds.has(sent.identifier ?? '')
        const message: ImMessage = isUnknown ? { ...sent, messageType: messageKind.tip } : sent
        if (event === 'recalled') tell('onRemoteMessageRecalled', { message })
        else tell('onMessageReceived', { message, offline })
        if (enablePush && appState.value !== 'front') void notify(message)
      }
      // Only what the app has taken counts as heard.
      if (heardTo !== undefined)
        void told.then(() => {
          if (!isOpen) return
          greeting.heardTo = heardTo
          void link.ask('heard', { heardTo })
        })
    },
  })

  async function notify(message: ImMessage) {
    const { conversationType, targetId, senderUserId, pushOptions } = message
    if (!pushOptions || senderUserId === userId) return
    const chat = { type: conversationType, targetId }
    const { t: level } = await link.ask('getConversationNotificationLevel', chat)
    if (!isOpen || (level as NotificationLevel) > 1) return
    showNotification({
      channel: 'chat',
      title: pushOptions.pushTitle ?? '',
      text: pushOptions.pushContent,
      click: { senderId: senderUserId, pushData: pushOptions.pushData },
    })
  }

  function close(code = notConnected) {
    isOpen = false
    isGreeted = false
    userId = ''
    removeStored('chatOwner')
    keepLetters()
    clearTimeout(limit)
    link.close()
    letters.forEach(post)
    settle({ code })
  }

  /** They are read one after another: a small file would overtake the large one before it. */
  let lastRead: Promise<unknown> = Promise.resolve()

  /** Stores the file behind a message, where everybody can open it. */
  async function upload(path: string): Promise<Reply> {
    const reading = lastRead.then(async () => {
      const file = await readFile(path)
      return { type: file.type, bytes: await file.arrayBuffer() }
    })
    lastRead = reading.catch(ignoreFailure)
    const { type, bytes } = await reading
    return link.ask('store', { type, extension: extensionOf(path) }, bytes)
  }

  /** Its file goes first. */
  async function deliver(message: ImMessage): Promise<Reply> {
    if (message.local && !message.remote) {
      await filesFound
      const stored = (await upload(message.local).catch(ignoreFailure)) ?? { code: 1 }
      if (stored.code) return stored
      message.remote = stored.t as string
    }
    return link.ask(message.sentStatus === sentState.failed ? 'keep' : 'send', { message })
  }

  /** What waits in a chat, the newest first. */
  async function waitingIn({ type, targetId }: MessagesAsked) {
    await filesFound
    return [...letters]
      .map(({ message }) => ({ ...message }))
      .filter((message) => message.conversationType === type && message.targetId === targetId)
      .reverse()
  }

  return {
    token,
    connected: async () => (isGreeted ? { code: 0, userId } : first),
    isOpen: () => isOpen,
    async ask(question, input) {
      const asked = input as MessagesAsked
      if (question === 'getMessages' && !asked.policy) return { code: 0, t: await waitingIn(asked) }
      return link.ask(question, input)
    },
    async send(draft, saved, sent) {
      const message: ImMessage = {
        ...draft,
        messageId: Math.floor(Math.random() * Number.MAX_SAFE_INTEGER),
        senderUserId: userId || draft.senderUserId,
        sentTime: Date.now(),
        sentStatus: sentState.sending,
      }
      if (message.messageType === messageKind.video && message.local)
        message.thumbnailBase64String = (await coverOf(message.local).catch(ignoreFailure)) ?? ''
      saved?.({ message: { ...message } })
      const letter = take(message, sent)
      letter.file = keepFileOf(message)
      keepLetters()
      await post(letter)
    },
    close: () => close(),
  }
}
