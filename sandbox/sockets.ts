import type { IncomingMessage, Server } from 'node:http'
import { WebSocketServer, type WebSocket } from 'ws'

type Connected = (socket: WebSocket, request: IncomingMessage) => void

const services = new Map<string, Connected>()

/** Serves the sockets that open this path. */
export function onSocket(path: string, connected: Connected) {
  services.set(path, connected)
}

export function serveSockets(server: Server) {
  const sockets = new WebSocketServer({ noServer: true })
  server.on('upgrade', (request, stream, head) => {
    const connected = services.get(new URL(request.url ?? '/', 'http://sandbox').pathname)
    // Sockets of others, such as the development server's, pass by.
    if (!connected) return
    sockets.handleUpgrade(request, stream, head, (socket) => connected(socket, request))
  })
  return () => sockets.clients.forEach((socket) => socket.terminate())
}
