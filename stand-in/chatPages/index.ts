import { Hono } from 'hono'
import type { Area } from '../backEnd'
import { cards } from './cards'
import { chats } from './chats'
import { consultation } from './consultation'
import { people } from './people'
import { privateChats } from './privateChats'
import { records } from './records'
import { shop } from './shop'
import { tabs } from './tabs'

/** What the platform adds to the chats. */
export const chatPages: Area = (world) =>
  new Hono()
    .route('/', cards(world))
    .route('/', chats(world))
    .route('/', consultation(world))
    .route('/', people(world))
    .route('/', privateChats(world))
    .route('/', records(world))
    .route('/', shop(world))
    .route('/', tabs(world))
