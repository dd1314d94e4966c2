import type { IncomingMessage, Server } from 'node:http'
import { WebSocketServer, type WebSocket } from 'ws'
import { isOwnOrigin } from './here'

type Connected = (socket: WebSocket, request: IncomingMessage) => void

/** No frame of text is longer. */
export const mostText = 256 * 1024

/** Whoever sends a frame of more bytes is hung up on. */
const service = (connected: Connected, mostBytes = mostText) => ({
  connected,
  sockets: new WebSocketServer({ noServer: true, maxPayload: mostBytes }),
})

const services = new Map<string, ReturnType<typeof service>>()
/** The development server doesn't hear the errors of its own ping, which only has to open. */
const ping = service((socket) => socket.close())

/** Serves the sockets that open this path. */
export function onSocket(path: string, connected: Connected, mostBytes?: number) {
  services.set(path, service(connected, mostBytes))
}

/** Until it is proved who sends, no frame may be longer than a text. Answers how to lift that. */
export function holdShort({ socket: line }: IncomingMessage) {
  const before = line.bytesRead
  const check = () => line.bytesRead - before > mostText && line.destroy()
  line.on('data', check)
  return () => void line.off('data', check)
}

/** Ms between two questions for a sign of life. */
export const pulse = 30_000

/**
 * A lost radio says no goodbye: a line on which nothing has come since the last question is dead. On
 * a slow one the answer may wait behind a large file.
 */
function endWhenDead(socket: WebSocket, { socket: line }: IncomingMessage) {
  let heard = -1
  const timer = setInterval(() => {
    if (line.bytesRead === heard) return socket.terminate()
    heard = line.bytesRead
    socket.ping()
  }, pulse)
  socket.on('close', () => clearInterval(timer))
}

/** Every socket comes by here: an error that nobody listens to would end the process. */
export function serveSockets(server: Server) {
  const [liveReload] = server.listeners('upgrade')
  server.removeAllListeners('upgrade').on('upgrade', (request, stream, head) => {
    stream.on('error', () => stream.destroy())
    const [path] = (request.url ?? '').split('?')
    const protocol = path === '/' && request.headers['sec-websocket-protocol']
    if (liveReload && protocol === 'vite-hmr') return liveReload.call(server, request, stream, head)
    const opened = protocol === 'vite-ping' ? ping : services.get(path)
    const { origin, host = '' } = request.headers
    if (!opened || !isOwnOrigin(origin, host)) return stream.destroy()
    opened.sockets.handleUpgrade(request, stream, head, (socket) => {
      socket.on('error', () => socket.terminate())
      endWhenDead(socket, request)
      opened.connected(socket, request)
    })
  })
  return () => {
    for (const { sockets } of services.values())
      sockets.clients.forEach((socket) => socket.terminate())
  }
}
