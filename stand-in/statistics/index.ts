import { Hono } from 'hono'
import type { Area } from '../World'
import { reports } from './reports'
import { saleBoards } from './saleBoards'
import { workBoards } from './workBoards'

export const statistics: Area = ({ business, caseWork }) =>
  new Hono().route('/', saleBoards(business)).route('/', workBoards(business, caseWork)).route('/', reports(business))
