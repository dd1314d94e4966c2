import { beat, openSocket } from '../socket'
import { keepText, keptText } from '../storage'
import { thrownOut } from './message'

/** 0: done. */
export interface Reply {
  code: number
  t?: unknown
}

/** What is asked without a connection, or had no answer before it was lost. */
export const noConnection = 30001

export interface LinkHandlers {
  /** The service has let the user in; again after every loss. */
  greeted: (userId: string) => void
  /** There is no connection for now. */
  lost?: () => void
  /** The service lets the user in no longer. */
  ended: (code: number) => void
  told: (event: string, data: never) => void
}

export interface Link {
  ask: (question: string, input?: object, bytes?: ArrayBuffer) => Promise<Reply>
  close: () => void
}

/** Names this phone to the chat services, where an account stays on one phone. */
const phone = keptText('phone') ?? Math.random().toString(36).slice(2)
keepText('phone', phone)

/** Ms until the line counts as dead without an answer. */
const patience = 8000
/** The last of a file may be long on its way after it has left the app. */
const patienceWithFile = 30_000

type Frame = { id: number } & Reply & { event: string; data: never }

/**
 * A user's connection to one of the chat services. `greeting` proves who it is, and what is asked
 * before the service has let the user in waits for that. It is read anew for every greeting.
 */
export function openLink(path: string, greeting: object, handlers: LinkHandlers): Link {
  let isReady = false
  let isBack = false
  /** Undefined while there is no connection. */
  let waiting: (() => void)[] | undefined = []
  let lastId = 0
  const asked = new Map<number, (reply: Reply) => void>()
  /** Questions that carry a file. Those behind them wait for as long. */
  const files = new Set<number>()

  const send = (question: string, input: object, bytes?: ArrayBuffer) =>
    new Promise<Reply>((resolve) => {
      const id = ++lastId
      if (!socket.send({ ...input, id, ask: question })) return resolve({ code: noConnection })
      asked.set(id, resolve)
      if (bytes) {
        files.add(id)
        socket.send(bytes)
      }
      expectAnswer(id)
    })

  /** A lost radio says no goodbye: the line that doesn't answer has to be given up from here. */
  function expectAnswer(id: number) {
    const unsent = socket.unsent()
    const check = () => {
      if (!asked.has(id)) return
      if (socket.unsent() < unsent) expectAnswer(id)
      else socket.drop()
    }
    setTimeout(check, files.size ? patienceWithFile : patience)
  }

  let nextBeat: ReturnType<typeof setTimeout>

  function listenForLife() {
    clearTimeout(nextBeat)
    nextBeat = setTimeout(() => {
      void send('areYouThere', {}).then(({ code }) => code === 0 && isReady && listenForLife())
    }, beat)
  }

  function dropAll() {
    clearTimeout(nextBeat)
    isReady = false
    const unanswered = [...asked.values()]
    const unasked = waiting ?? []
    asked.clear()
    files.clear()
    waiting = undefined
    unanswered.forEach((resolve) => resolve({ code: noConnection }))
    unasked.forEach((ask) => ask())
  }

  function end(code: number) {
    close()
    handlers.ended(code)
  }

  function close() {
    socket.close()
    dropAll()
  }

  const socket = openSocket(path, {
    async opened() {
      waiting ??= []
      const { code, t } = await send('greet', { ...greeting, phone, isBack })
      if (code === noConnection) return
      if (code) return end(code)
      isReady = isBack = true
      listenForLife()
      handlers.greeted(t as string)
      const asks = waiting ?? []
      waiting = undefined
      asks.forEach((ask) => ask())
    },
    received(frame) {
      const { id, event, data, ...reply } = frame as Frame
      if (event === 'thrownOut') return end(thrownOut)
      if (event) return handlers.told(event, data)
      asked.get(id)?.(reply)
      asked.delete(id)
      files.delete(id)
    },
    lost() {
      dropAll()
      handlers.lost?.()
    },
  })

  return {
    async ask(question, input = {}, bytes) {
      if (!isReady && waiting)
        await new Promise<void>((resolve) => {
          waiting!.push(resolve)
          setTimeout(resolve, patience)
        })
      return isReady ? send(question, input, bytes) : { code: noConnection }
    },
    close,
  }
}
