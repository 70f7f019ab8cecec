import { Hono } from 'hono'
import { answer, bodyOf, userOf } from '../answers'
import type { Area } from '../World'
import { customerFigures, turnoverByMonth } from './figures'
import { hotGoods, latestCourses } from './offers'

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
    .get('/appapi/course/getLatestCourse', (context) => answer(context, latestCourses))
    .get('/appapi/mallGoods/searchHot', (context) => answer(context, hotGoods))
