import type { Server } from 'node:http'
import { WebSocketServer } from 'ws'
import { chatFiles, chatFilesPath } from './chat/filesArea'
import { serveChat } from './chat/socket'
import { createBackEnd } from './createBackEnd'
import { createWorld } from './World'

/** The stand-in back end for a server of Node's. */
export function createStandIn(origin: string) {
  const world = createWorld([origin, origin.replace('localhost', '127.0.0.1')], { chatFilesAt: origin + chatFilesPath })
  const backEnd = createBackEnd(world).route('/', chatFiles(world.chat))
  return {
    world,
    fetch: backEnd.fetch,
    listenForChat(server: Server) {
      const sockets = new WebSocketServer({ noServer: true })
      server.on('upgrade', (request, socket, head) => {
        if (request.url !== '/chat') return
        sockets.handleUpgrade(request, socket, head, (opened) => sockets.emit('connection', opened))
      })
      serveChat(world.chat, sockets)
    },
  }
}
