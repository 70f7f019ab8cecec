import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { WebSocketServer } from 'ws'
import { chatFiles, chatFilesPath } from './chat/filesArea'
import { serveChat } from './chat/socket'
import { createBackEnd } from './createBackEnd'
import { createWorld, type World } from './World'

// A fault in a timer or on a line costs its own work, and not the server.
if (process.listenerCount('uncaughtException') === 0) process.on('uncaughtException', (error) => console.error(error))

/** The stand-in back end for a server of Node's. Whoever was logged in to an `earlier` one stays so. */
export function createStandIn(origin: string, earlier?: World) {
  const world = createWorld([origin, origin.replace('localhost', '127.0.0.1')], { chatFilesAt: origin + chatFilesPath })
  for (const [token, { userId }] of earlier?.sessions ?? [])
    world.sessions.set(token, world.people.users.find((user) => user.userId === userId)!)
  const backEnd = createBackEnd(world).route('/', chatFiles(world.chat))
  const sockets = new WebSocketServer({ noServer: true })
  serveChat(world.chat, sockets)
  return {
    world,
    fetch: backEnd.fetch,
    /** For the server's "upgrade". */
    takeChat(request: IncomingMessage, line: Duplex, head: Buffer) {
      if (request.url === '/chat') sockets.handleUpgrade(request, line, head, (socket) => sockets.emit('connection', socket))
    },
  }
}
