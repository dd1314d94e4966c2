import { nextTick } from 'vue'
import { notify as showNotification } from '../push'
import { ignoreFailure } from '../failure'
import { extensionOf, readFile } from '../files'
import { appState } from '../lifecycle'
import { coverOf } from './cover'
import { openLink, type Link, type Reply } from './link'
import type { ImMessage, NotificationLevel } from './message'

export interface EngineEvents {
  /** `offline`: it was sent while this phone was away. */
  onMessageReceived: { message: ImMessage; offline: boolean }
  onRemoteMessageRecalled: { message: ImMessage }
  /** 4: thrown out by another phone; 5: the token proves nobody. */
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

/** An account's time on this phone. All that the engine knows of an account goes with it. */
export interface Session {
  token: string
  /** Settles when the first connection stands or can't be had. */
  connected: Promise<Connected>
  /** Whose it is; empty before the service has said so and after the end. */
  userId: () => string
  isOpen: () => boolean
  ask: Link['ask']
  send: (
    draft: ImMessage,
    saved?: (event: { message: ImMessage }) => void,
    sent?: (event: { code: number; message: ImMessage }) => void,
  ) => Promise<void>
  close: () => void
}

const notConnected = 30002

interface SessionOptions {
  appKey: string
  token: string
  /** Seconds for the first connection. A lost one is opened again without end. */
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
  let userId = ''
  let isOpen = true
  /** Written without a connection: the service keeps them once there is one. */
  const unsent: ImMessage[] = []

  let settle: (outcome: Connected) => void
  const connected = new Promise<Connected>((resolve) => (settle = resolve))
  const limit = setTimeout(() => close(notConnected), timeout * 1000)

  // One after another, so that watchers of the store see each message.
  let told: Promise<void> = Promise.resolve()
  const tell: Emit = (event, happened) => {
    told = told.then(() => {
      if (isOpen) emit(event, happened)
      return nextTick()
    })
  }

  const link = openLink(
    'im/messages',
    { appKey, token },
    {
      greeted(id) {
        userId = id
        clearTimeout(limit)
        for (const message of unsent.splice(0)) void link.ask('keep', { message })
        settle({ code: 0, userId })
      },
      ended(code) {
        emit('onConnectionStatusChanged', { status: code, code })
        close(code)
      },
      told(event, { messages, offline }: { messages: ImMessage[]; offline: boolean }) {
        for (const sent of messages) {
          const isUnknown = sent.messageType === 14 && !customKinds.has(sent.identifier ?? '')
          const message: ImMessage = isUnknown ? { ...sent, messageType: 0 } : sent
          if (event === 'recalled') tell('onRemoteMessageRecalled', { message })
          else tell('onMessageReceived', { message, offline })
          if (enablePush && appState.value !== 'front') void notify(message)
        }
      },
    },
  )

  async function notify(message: ImMessage) {
    const { conversationType, targetId, senderUserId, pushOptions } = message
    if (!pushOptions || senderUserId === userId) return
    const chat = { type: conversationType, targetId }
    const { t: level } = await link.ask('getConversationNotificationLevel', chat)
    if ((level as NotificationLevel) > 1) return
    showNotification({
      channel: 'chat',
      title: pushOptions.pushTitle ?? '',
      text: pushOptions.pushContent,
      click: { senderId: senderUserId, pushData: pushOptions.pushData },
    })
  }

  function close(code = notConnected) {
    isOpen = false
    userId = ''
    clearTimeout(limit)
    link.close()
    settle({ code })
  }

  /** Stores the file behind a message, where everybody can open it. */
  async function upload(path: string): Promise<Reply> {
    const file = await readFile(path)
    const description = { type: file.type, extension: extensionOf(path) }
    return link.ask('store', description, await file.arrayBuffer())
  }

  async function deliver(message: ImMessage): Promise<Reply> {
    if (message.local && !message.remote) {
      const stored = await upload(message.local)
      if (stored.code) return stored
      message.remote = stored.t as string
    }
    return link.ask('send', { message })
  }

  return {
    token,
    connected,
    userId: () => userId,
    isOpen: () => isOpen,
    ask: link.ask,
    async send(draft, saved, sent) {
      const message: ImMessage = {
        ...draft,
        messageId: Math.floor(Math.random() * Number.MAX_SAFE_INTEGER),
        senderUserId: userId,
        sentTime: Date.now(),
        sentStatus: 0,
      }
      if (message.messageType === 6 && message.local)
        message.thumbnailBase64String = (await coverOf(message.local).catch(ignoreFailure)) ?? ''
      saved?.({ message: { ...message } })
      const { code, t } = (await deliver(message).catch(ignoreFailure)) ?? { code: 1 }
      if (code) unsent.push(message)
      const done = (t as ImMessage | undefined) ?? { ...message, sentStatus: 1 }
      sent?.({ code, message: { ...done, local: message.local } })
    },
    close: () => close(),
  }
}
