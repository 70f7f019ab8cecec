/*
 * Joins the sales routes into one app, mounted at the root because the handlers already spell out
 * their full paths.
 */
import { Hono } from 'hono'
import type { Area } from '../World'
import { board } from './board'
import { dealerMap } from './dealerMap'
import { ranking } from './ranking'
import { saleForm } from './saleForm'
import { staffReports } from './staffReports'

export const selling: Area = (world) =>
  new Hono()
    .route('/', saleForm(world))
    .route('/', board(world))
    .route('/', dealerMap(world))
    .route('/', ranking(world))
    .route('/', staffReports(world))
