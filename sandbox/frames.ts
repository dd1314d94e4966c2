import type { WebSocket } from 'ws'
import { backendSocket } from '../src/api/track'
import { onSocket } from './sockets'

// The backend's own socket, which several areas share: each answers the frames of its own types.

/** One phone's connection. Nobody has proved who is at its other end. */
export interface Line {
  /** The later it was opened, the higher. */
  number: number
  send: (type: string, data: unknown) => void
  onClose: (handler: () => void) => void
}

let lines = 0

export const openLine = (send: Line['send'], onClose: Line['onClose'] = () => undefined): Line => ({
  number: ++lines,
  send,
  onClose,
})

/** `data` is whatever was sent. */
type Handler = (data: Record<string, unknown>, line: Line) => void

const handlers = new Map<string, Handler>()
const sockets = new Set<WebSocket>()

/** Says what a frame `{ type, data }` does. Frames of no known type are passed over. */
export function onFrame(type: string, handler: Handler) {
  handlers.set(type, handler)
}

function frameIn(text: string): { type?: unknown; data?: unknown } {
  try {
    return JSON.parse(text) ?? {}
  } catch {
    return {}
  }
}

export function takeFrame(text: string, line: Line) {
  const { type, data } = frameIn(text)
  if (typeof type !== 'string' || typeof data !== 'object' || !data) return
  handlers.get(type)?.(data as Record<string, unknown>, line)
}

onSocket(`/${backendSocket}`, (socket) => {
  const line = openLine(
    (type, data) => socket.send(JSON.stringify({ type, data })),
    (handler) => void socket.once('close', handler),
  )
  sockets.add(socket)
  line.onClose(() => sockets.delete(socket))
  socket.on('message', (text: Buffer) => {
    try {
      takeFrame(text.toString(), line)
    } catch (error) {
      console.error(error)
      socket.close()
    }
  })
})

export const openLines = () => sockets.size

/** As a restart of the backend would. */
export const dropLines = () => sockets.forEach((socket) => socket.terminate())
