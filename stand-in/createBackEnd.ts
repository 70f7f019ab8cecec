import { Hono } from 'hono'
import { ChatRefusal } from '../app/platform/chat/protocol'
import { wait } from '../app/platform/wait'
import { areas } from './areas'
import { answeringOnce } from './shared/answeringOnce'
import { refuse, userOf } from './shared/answers'
import { Refusal } from './shared/refusals'
import type { World } from './World'

/** Combines all areas, behind the middleware for every request. */
export function createBackEnd(world: World) {
  const app = new Hono()
  app.onError((error, context) => {
    if (error instanceof Refusal || error instanceof ChatRefusal) return refuse(context, error.message)
    console.error(error)
    return context.text('Internal Server Error', 500)
  })
  app.use(async (context, next) => {
    const substitute = world.substitutes.find(({ path }) => context.req.path === path)
    if (!substitute) return next()
    if (substitute.times !== undefined && --substitute.times <= 0) world.substitutes.splice(world.substitutes.indexOf(substitute), 1)
    const { until, delayMs, isLost, body, status = body === undefined && isLost ? 504 : 200 } = substitute
    await until
    if (delayMs) await wait(delayMs)
    if (isLost) await next()
    else if (substitute.status === undefined && body === undefined) return next()
    context.res = context.body(body ?? '', status as 200, { 'Content-Type': 'application/json;charset=UTF-8' })
  })
  app.use(answeringOnce())
  app.use('/appapi/*', async (context, next) => {
    const user = userOf(world, context)
    if (!user) return refuse(context, '登录已失效', 401)
    world.pushes.meet(user, context.req.header('getuiClientId'))
    return next()
  })
  for (const area of areas) app.route('/', area(world))
  return app
}
