import { Hono } from 'hono'
import { bodyOf, respond, userOf } from '../shared/responses'
import type { Area } from '../World'
import { customerFigures, turnoverByMonth } from './figures'

export const workbench: Area = (world) =>
  new Hono()
    .post('/appapi/homeStatistics/agentClientData', async (context) => {
      const { type } = await bodyOf(context)
      return respond(context, customerFigures(world, userOf(world, context), type))
    })
    .post('/appapi/homeStatistics/turnoverData', async (context) => {
      const { type } = await bodyOf(context)
      return respond(context, turnoverByMonth(world, userOf(world, context), type))
    })
