import { onTestFinished } from 'vitest'
import type { PageName } from '../app/core/pages/navigator'
import { type Conversation, chat, newGroupConversation, newSingleConversation } from '../app/platform/chat'
import type { World } from '../stand-in/World'
import { openApp, openPage } from './app'

/** Opens a page with a user who is logged in to a new chat service. `prepare` adds test data and returns the page's arguments. */
export async function openChatPage(route: PageName, prepare: (world: World, self: string) => unknown, user = '林建国') {
  const world = await openApp(null, { user })
  const self = world.people.users.find(({ nickname }) => nickname === user)!.imUserId
  const args = prepare(world, self)
  onTestFinished(async () => void (await chat.logout()))
  await chat.login(self, world.chat.signatureFor(self))
  await openPage(route, args)
  return { world, self }
}

/** Conversations, for opening chat pages. */
export const groupChat = (groupID: string, fields: Partial<Conversation> = {}) =>
  newGroupConversation(groupID, { showName: groupID, ...fields })
export const singleChat = (userID: string) => newSingleConversation(userID, { showName: userID })
