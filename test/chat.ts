import { onTestFinished } from 'vitest'
import type { PageName } from '../app/core/pages/navigator'
import { type Conversation, chat, newGroupConversation, newSingleConversation } from '../app/platform/chat'
import type { World } from '../stand-in/World'
import { openApp, openPage } from './app'

/**
 * Opens a page that chats, for somebody who is logged in to the chat service of a new world. `prepare` fills that world,
 * and answers what the page is opened with.
 */
export async function openChatPage(route: PageName, prepare: (world: World, self: string) => unknown, user = '林建国') {
  const world = await openApp(null, { user })
  const self = world.people.users.find(({ nickname }) => nickname === user)!.imUserId
  const args = prepare(world, self)
  onTestFinished(async () => void (await chat.logout()))
  await chat.login(self, world.chat.signatureFor(self))
  await openPage(route, args)
  return { world, self }
}

/** A chat as pages are opened with it. */
export const groupChat = (groupID: string, about: Partial<Conversation> = {}) =>
  newGroupConversation(groupID, { showName: groupID, ...about })
export const singleChat = (userID: string) => newSingleConversation(userID, { showName: userID })
