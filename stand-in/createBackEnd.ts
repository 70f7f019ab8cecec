/*
 * Assembles the app in the order in which a request passes through it: response overrides,
 * handleRequestsOnce, the login check for /appapi/ paths, then the areas.
 */
import { Hono } from 'hono'
import { ChatError } from '../app/platform/chat/protocol'
import { wait } from '../app/platform/wait'
import { areas } from './areas'
import { handleRequestsOnce } from './shared/handleRequestsOnce'
import { Refusal } from './shared/refusals'
import { refuse, userOf } from './shared/responses'
import type { World } from './World'

/** Creates the back end: first the middleware for all requests, then the paths of all areas. */
export function createBackEnd(world: World) {
  const app = new Hono()
  app.onError((error, context) => {
    // These errors carry a message for the user; others are logged and answered without details.
    if (error instanceof Refusal || error instanceof ChatError) return refuse(context, error.message)
    console.error(error)
    return context.text('Internal Server Error', 500)
  })
  app.use(async (context, next) => {
    const override = world.responseOverrides.find(({ path }) => context.req.path === path)
    if (!override) return next()
    // Counted before any waiting, so that requests arriving meanwhile see the new count. With
    // times 2, the second request removes the override but still gets its response.
    if (override.times !== undefined && --override.times <= 0) world.responseOverrides.splice(world.responseOverrides.indexOf(override), 1)
    const { until, delayMs, isLost, body, status = body === undefined && isLost ? 504 : 200 } = override
    await until
    if (delayMs) await wait(delayMs)
    // A lost response still has its effects: the request is carried out, and then its answer is
    // replaced, by default with an empty 504. An override with only a delay falls through to the
    // normal answer.
    if (isLost) await next()
    else if (override.status === undefined && body === undefined) return next()
    context.res = context.body(body ?? '', status as 200, { 'Content-Type': 'application/json;charset=UTF-8' })
  })
  app.use(handleRequestsOnce())
  app.use('/appapi/*', async (context, next) => {
    const user = userOf(world, context)
    if (!user) return refuse(context, '登录已失效', 401)
    world.pushes.assignPhone(user, context.req.header('getuiClientId'))
    return next()
  })
  for (const area of areas) app.route('/', area(world))
  return app
}
