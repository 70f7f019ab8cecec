import { Hono } from 'hono'
import { cors } from 'hono/cors'
import { wait } from '../app/platform/wait'
import { areas } from './areas'
import { answeringOnce } from './shared/answeringOnce'
import { refuse, userOf } from './shared/answers'
import type { World } from './World'

/** All areas in one, behind what every request goes through. */
export function createBackEnd(world: World) {
  const app = new Hono()
  app.use(cors({ origin: '*', allowHeaders: ['*', 'token', 'Content-Type'], maxAge: 600 }))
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
