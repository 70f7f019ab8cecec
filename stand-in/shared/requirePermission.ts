import type { MiddlewareHandler } from 'hono'
import type { World } from '../World'
import { refuse, userOf } from './responses'

/** Refuses requests of users who have none of these permissions. */
export const requirePermission =
  (world: World, ...permissions: string[]): MiddlewareHandler =>
  async (context, next) => {
    if (!userOf(world, context).permissions.some((key) => permissions.includes(key))) return refuse(context, '您没有权限')
    await next()
  }
