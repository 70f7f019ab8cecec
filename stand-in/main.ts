import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { type Context, Hono } from 'hono'
import { compress } from 'hono/compress'
import { developmentBuild } from '../tools/build.js'
import { createStandIn } from './server'

/** Lets browsers keep files under `/assets/` for a year, because they never change. The configuration in SERVER.md does the same. */
const cacheControl = (path: string) => (path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache')

/**
 * The `Content-Security-Policy` from SERVER.md. It also allows 127.0.0.1, the address of the spare back end. `frame-ancestors` is
 * missing, because a test shows the app in a frame.
 */
const policyAt = (host: string) =>
  `default-src 'self'; script-src 'self' 'unsafe-inline'; style-src 'self' 'unsafe-inline'; img-src 'self' data: blob: https://thirdwx.qlogo.cn https://wx.qlogo.cn; media-src 'self' blob:; worker-src 'self' blob:; connect-src 'self' ws://${host} http://${host.replace('localhost', '127.0.0.1')}; frame-src 'self' https:; object-src 'none'; base-uri 'self'`

/**
 * Serves the built app and the stand-in at one address. Other devices can reach it only if `host` is this machine's name or
 * address.
 */
export function start(port: number, { folder = developmentBuild, quiet = false, host = 'localhost' } = {}) {
  const address = `http://${host}:${port}`
  const { world, fetch, handleUpgrade } = createStandIn(address)
  const site = new Hono()
  const onFound = (_file: string, context: Context) => {
    context.header('Cache-Control', cacheControl(context.req.path))
    context.header('Content-Security-Policy', policyAt(`${host}:${port}`))
  }
  site.use('*', compress(), serveStatic({ root: folder, precompressed: true, onFound }))
  site.all('*', ({ req }) => fetch(req.raw))
  const server = serve({ fetch: site.fetch, port, hostname: host.replace('localhost', '127.0.0.1') }, () => {
    if (quiet) return
    console.log(`\nQuillory协作端: ${address}\n\nLog in with one of these phone numbers and the password of each:`)
    for (const { mobile, password, nickname, roleName } of world.people.users)
      console.log(`  ${mobile}  ${password}  ${nickname}（${roleName}）`)
  })
  server.on('upgrade', handleUpgrade)
  return { server, world }
}
