/*
 * Passes packets between WebSockets and the chat service, with one handler for each connection.
 */
import type { WebSocketServer } from 'ws'
import type { ChatService } from './service'

/** Accepts connections from other pages and devices by WebSocket. */
export function serveChat(service: ChatService, sockets: WebSocketServer) {
  sockets.on('connection', (socket) => {
    const handler = service.accept({ send: (packet) => socket.send(packet), close: () => socket.close() })
    socket.on('message', (data, isBinary) => {
      // An exception that left this listener would be uncaught, so a failing packet costs just its
      // own connection.
      try {
        handler.received(isBinary ? new Uint8Array(data as Buffer) : String(data))
      } catch (error) {
        console.error(error)
        socket.close()
      }
    })
    socket.on('close', handler.closed)
    socket.on('error', () => socket.terminate())
  })
}
