import { Hono } from 'hono'
import type { Area } from '../World'
import { Business } from './Business'
import { reports } from './reports'
import { saleBoards } from './saleBoards'
import { workBoards } from './workBoards'

export const statistics: Area = (world) => {
  const business = new Business(world.people)
  return new Hono().route('/', saleBoards(business)).route('/', workBoards(business, world.people)).route('/', reports(business))
}
