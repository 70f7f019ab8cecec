import type { WebSocketServer } from 'ws'
import type { ChatService } from './service'

/** Lets apps in other pages and on other devices reach the service. */
export function serveChat(service: ChatService, sockets: WebSocketServer) {
  sockets.on('connection', (socket) => {
    const visit = service.enter({ send: (frame) => socket.send(frame), close: () => socket.close() })
    socket.on('message', (data) => {
      try {
        visit.received(String(data))
      } catch (error) {
        console.error(error)
        socket.close()
      }
    })
    socket.on('close', visit.closed)
    socket.on('error', () => socket.terminate())
  })
}
