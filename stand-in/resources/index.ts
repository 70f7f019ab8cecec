import { Hono } from 'hono'
import type { Area } from '../World'
import { library } from './library'
import { moments } from './moments'
import { marketingTemplates } from './templates'

/** The staff's library, poster templates, and posts to share. */
export const resources: Area = (world) =>
  new Hono().route('/', library(world)).route('/', marketingTemplates(world)).route('/', moments(world))
