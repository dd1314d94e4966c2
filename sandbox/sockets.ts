import type { IncomingMessage, Server } from 'node:http'
import { WebSocketServer, type WebSocket } from 'ws'

type Connected = (socket: WebSocket, request: IncomingMessage) => void

const services = new Map<string, Connected>()

/** Serves the sockets that open this path. */
export function onSocket(path: string, connected: Connected) {
  services.set(path, connected)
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
  const sockets = new WebSocketServer({ noServer: true })
  const [liveReload] = server.listeners('upgrade')
  server.removeAllListeners('upgrade').on('upgrade', (request, stream, head) => {
    stream.on('error', () => stream.destroy())
    const [path] = (request.url ?? '').split('?')
    const protocol = path === '/' && request.headers['sec-websocket-protocol']
    if (liveReload && protocol === 'vite-hmr') return liveReload.call(server, request, stream, head)
    // The development server doesn't hear the errors of its own ping, which only has to open.
    const connected: Connected | undefined =
      protocol === 'vite-ping' ? (socket) => socket.close() : services.get(path)
    if (!connected) return stream.destroy()
    sockets.handleUpgrade(request, stream, head, (socket) => {
      socket.on('error', () => socket.terminate())
      endWhenDead(socket, request)
      connected(socket, request)
    })
  })
  return () => sockets.clients.forEach((socket) => socket.terminate())
}
