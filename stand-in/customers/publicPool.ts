/*
 * Lists customers whose `ownerId` is null and lets a user claim one by becoming its owner. Both
 * routes need the `intention_sea` permission.
 */
import { Hono } from 'hono'
import { requireById } from '../shared/refusals'
import { requirePermission } from '../shared/requirePermission'
import { bodyOf, pageWithCounts, refuse, respond, userOf } from '../shared/responses'
import type { Area } from '../World'
import { customerRow } from './customerRow'

/** Customers without a salesperson, whom users can claim. */
export const publicPool: Area = (world) =>
  new Hono()
    .use('/appapi/agentClientPublic/*', requirePermission(world, 'intention_sea'))
    .post('/appapi/agentClientPublic/list', async (context) => {
      const user = userOf(world, context)
      const unclaimedCustomers = world.people.customers.filter(({ ownerId }) => ownerId === null)
      return respond(
        context,
        pageWithCounts(unclaimedCustomers, await bodyOf(context), (customer) => customerRow(world, customer, user)),
      )
    })
    .post('/appapi/agentClientPublic', async (context) => {
      const { id } = await bodyOf(context)
      const customer = requireById(world.people.customers, id, '客户不存在')
      // Nothing is awaited between this check and the assignment, so the second of two
      // simultaneous claims is refused.
      if (customer.ownerId !== null) return refuse(context, '该客户已被领取')
      // Changes the world's own customer object, which moves the customer out of this pool and
      // into the claimer's list.
      customer.ownerId = userOf(world, context).userId
      return respond(context, null, { msg: '领取成功' })
    })
