import { watch } from 'vue'
import { settings } from '@/settings'
import { parseJson } from './json'
import { followLine, isOnline, noteAnswer, noteLoss } from './line'

export interface SocketHandlers {
  /** Also after every reopening. */
  opened: () => void
  /** A frame of JSON, parsed. Any other is passed over. */
  received: (frame: unknown) => void
  /** There is no connection: it was lost, couldn't be made, or the phone is offline. */
  lost?: () => void
}

export interface Socket {
  /** Sends bytes as they are, anything else as JSON. False: there is no connection. */
  send: (frame: object) => boolean
  /** How many bytes still wait to leave. */
  unsent: () => number
  /** The line is dead, though nobody said so: it counts as lost, and opens again. */
  drop: () => void
  /** For good: nothing is reported from now on. */
  close: () => void
}

/** Ms between two signs of life. A shorter silence tells nothing. */
export const beat = 10_000
/** Ms until a socket that doesn't open is tried again, and the longest pause between two tries. */
const patience = 10_000
const longestWait = 30_000

/**
 * Opens a socket below the configured address, such as 'bv/websocket'. Until it is closed it opens
 * again after every loss, at the latest when the line is back.
 */
export function openSocket(path: string, { opened, received, lost }: SocketHandlers): Socket {
  const address = new URL(settings.socketUrl + path, location.href).href
  let socket: WebSocket | undefined
  let isClosed = false
  /** By `performance.now()`. */
  let heardAt = 0
  let losses = 0
  let retry: ReturnType<typeof setTimeout>

  function open() {
    clearTimeout(retry)
    if (!isOnline.value) return void setTimeout(loss)
    socket?.close()
    const attempt = (socket = new WebSocket(address.replace('http', 'ws')))
    const limit = setTimeout(() => attempt.close(), patience)
    attempt.onopen = () => {
      clearTimeout(limit)
      if (socket !== attempt || isClosed) return
      losses = 0
      heardAt = performance.now()
      noteAnswer()
      opened()
    }
    attempt.onmessage = ({ data }) => {
      if (socket !== attempt || isClosed) return
      heardAt = performance.now()
      const frame = parseJson(String(data))
      if (frame !== undefined) received(frame)
    }
    attempt.onclose = () => {
      clearTimeout(limit)
      if (socket === attempt) drop()
    }
  }

  /** Without a network a browser waits long for the other end's goodbye. */
  function drop() {
    const left = socket
    socket = undefined
    left?.close()
    loss()
  }

  function loss() {
    if (isClosed) return
    lost?.()
    if (!isOnline.value) return
    // Where one doesn't open again, that isn't the line's fault.
    if (!losses) noteLoss()
    retry = setTimeout(open, Math.min(500 * 2 ** losses++, longestWait))
  }

  /** A lift says no goodbye: what was silent since then is dead, unless a file is on its way. */
  function openAnew(lostAt: number) {
    const isOpen = socket?.readyState === WebSocket.OPEN
    const wasShort = performance.now() - lostAt < beat
    if (isOpen && (wasShort || heardAt > lostAt || socket!.bufferedAmount)) return
    if (isOpen) lost?.()
    if (!isClosed) open()
  }

  const stopWatching = watch(isOnline, (online) => {
    if (!online) drop()
  })
  const stopFollowing = followLine(openAnew)
  open()

  return {
    send(frame) {
      if (socket?.readyState !== WebSocket.OPEN || !isOnline.value) return false
      socket.send(frame instanceof ArrayBuffer ? frame : JSON.stringify(frame))
      return true
    },
    unsent: () => socket?.bufferedAmount ?? 0,
    drop,
    close() {
      isClosed = true
      stopWatching()
      stopFollowing()
      clearTimeout(retry)
      socket?.close()
    },
  }
}
