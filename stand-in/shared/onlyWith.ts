import type { MiddlewareHandler } from 'hono'
import type { World } from '../World'
import { refuse, userOf } from './answers'

/** Lets in only who has one of these permissions, by which the app shows its entries too. */
export const onlyWith =
  (world: World, ...permissions: string[]): MiddlewareHandler =>
  async (context, next) => {
    if (!userOf(world, context).permissions.some((key) => permissions.includes(key))) return refuse(context, '您没有权限')
    await next()
  }
