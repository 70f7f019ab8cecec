import { Hono } from 'hono'
import { type Area, answer, bodyOf, pageOf, refuse, userOf } from '../backEnd'
import { customerRow } from './customerRow'

/** Customers whom nobody looks after, until somebody takes them. */
export const publicPool: Area = (world) =>
  new Hono()
    .post('/appapi/agentClientPublic/list', async (context) => {
      const query = await bodyOf(context)
      const { pageNum = 1, pageSize = 10 } = query
      const free = world.people.customers.filter(({ ownerId }) => ownerId === null)
      const records = pageOf(free, query).map((customer) => customerRow(world, customer, userOf(world, context)))
      const pages = Math.ceil(free.length / pageSize)
      return answer(context, { records, total: free.length, pages, hasNext: pageNum < pages })
    })
    .post('/appapi/agentClientPublic', async (context) => {
      const { id } = await bodyOf(context)
      const customer = world.people.customers.find((one) => one.id === id)
      if (!customer) return refuse(context, '客户不存在')
      if (customer.ownerId !== null) return refuse(context, '该客户已被领取')
      customer.ownerId = userOf(world, context).userId
      return answer(context, null, { msg: '领取成功' })
    })
