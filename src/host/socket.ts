import { watch } from 'vue'
import { app } from '@/app.config'
import { settings } from '@/settings'
import { isOnline } from './network'
import { parseJson } from './json'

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

const longestWait = 30_000

function addressOf(path: string) {
  const address = new URL(settings.socketUrl + path, location.href)
  address.protocol = address.protocol.replace('http', 'ws')
  return address
}

/**
 * Opens a socket below the configured address, such as 'bv/websocket'. Until it is closed it opens
 * again after every loss.
 */
export function openSocket(path: string, { opened, received, lost }: SocketHandlers): Socket {
  let socket: WebSocket | undefined
  let isClosed = false
  let losses = 0
  let retry: ReturnType<typeof setTimeout>

  function open() {
    clearTimeout(retry)
    if (!isOnline.value) return void setTimeout(loss)
    const attempt = (socket = new WebSocket(addressOf(path)))
    const limit = setTimeout(() => attempt.close(), app.timeout)
    attempt.onopen = () => {
      clearTimeout(limit)
      losses = 0
      if (socket === attempt && !isClosed) opened()
    }
    attempt.onmessage = ({ data }) => {
      const frame = parseJson(String(data))
      if (socket === attempt && !isClosed && frame !== undefined) received(frame)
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
    retry = setTimeout(open, Math.min(500 * 2 ** losses++, longestWait))
  }

  const stopWatching = watch(isOnline, (online) => {
    if (!online) drop()
    else if (!socket) open()
  })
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
      clearTimeout(retry)
      socket?.close()
    },
  }
}
