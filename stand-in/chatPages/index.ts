import { Hono } from 'hono'
import type { Area } from '../World'
import { cards } from './cards'
import { chatHistory } from './chatHistory'
import { chats } from './chats'
import { groupLists } from './groupLists'
import { groupMembers } from './groupMembers'
import { newGroups } from './newGroups'
import { privateChats } from './privateChats'

/** The back end's paths that the chat pages use. */
export const chatPages: Area = (world) =>
  new Hono()
    .route('/', cards(world))
    .route('/', chats(world))
    .route('/', groupLists(world))
    .route('/', groupMembers(world))
    .route('/', newGroups(world))
    .route('/', privateChats(world))
    .route('/', chatHistory(world))
