import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { Hono, type MiddlewareHandler } from 'hono'
import { cors } from 'hono/cors'
import { WebSocketServer } from 'ws'
import { chatFiles, chatFilesPath } from './chat/filesArea'
import { serveChat } from './chat/socket'
import { createBackEnd } from './createBackEnd'
import { createWorld, type Sites, type World } from './World'

// An error in a timer or a connection must not stop the server.
if (process.listenerCount('uncaughtException') === 0) process.on('uncaughtException', (error) => console.error(error))

/**
 * Creates the stand-in for a Node.js server, at the address `origin`. Users who were logged in to `previousWorld` stay logged in.
 * `otherSites` can set other addresses for the app, the web pages, the files and the spare back end.
 */
export function createStandIn(origin: string, previousWorld?: World, otherSites: Partial<Sites> & { spare?: string } = {}) {
  const { spare = origin.replace('localhost', '127.0.0.1'), ...sites } = otherSites
  const world = createWorld([origin, spare], { ...sites, chatFilesAt: (sites.files ?? origin) + chatFilesPath })
  for (const [token, { userId }] of previousWorld?.sessions ?? [])
    world.sessions.set(token, world.people.users.find((user) => user.userId === userId)!)
  const ownOrigins = [...world.origins, ...Object.values(world.sites)]
  const site = new Hono()
    .use(refuseOtherOrigins(ownOrigins))
    .use(cors({ origin: ownOrigins, allowHeaders: ['*', 'Authorization'], maxAge: 600 }))
    .route('/', createBackEnd(world))
    .route('/', chatFiles(world.chat))
  const socketServer = new WebSocketServer({ noServer: true })
  serveChat(world.chat, socketServer)
  return {
    world,
    fetch: site.fetch,
    /** Handles the server's "upgrade" event. */
    handleUpgrade(request: IncomingMessage, stream: Duplex, head: Buffer) {
      if (request.url === '/chat') socketServer.handleUpgrade(request, stream, head, (socket) => socketServer.emit('connection', socket))
    },
  }
}

/** Refuses requests of foreign web pages, because any page that is open on this machine can reach the server. */
const refuseOtherOrigins =
  (ownOrigins: string[]): MiddlewareHandler =>
  async (context, next) => {
    const { origin } = context.req.header()
    return !origin || ownOrigins.includes(origin) || origin === new URL(context.req.url).origin ? next() : context.body(null, 403)
  }
