import { Hono } from 'hono'
import { answer, bodyOf, userOf } from '../shared/answers'
import type { Area } from '../World'
import { customerFigures, turnoverByMonth } from './figures'

export const workbench: Area = (world) =>
  new Hono()
    .post('/appapi/homeStatistics/agentClientData', async (context) => {
      const { type } = await bodyOf(context)
      return answer(context, customerFigures(world, userOf(world, context), type))
    })
    .post('/appapi/homeStatistics/turnoverData', async (context) => {
      const { type } = await bodyOf(context)
      return answer(context, turnoverByMonth(world, userOf(world, context), type))
    })
