/*
 * Logs the first two users of `world` in over WebSocket, times 1,000 texts from one to the other,
 * then times loading the newest 20 messages of a long conversation. The texts pass through the
 * server, while the long history is written straight into `world`. So `world` must belong to the
 * server at `address`, which also has to accept the signatures made from it.
 */
import { WebSocket } from 'ws'
import { type ChatClient, createChatClient } from '../../app/platform/chat/createChatClient'
import { socketTransport } from '../../app/platform/chat/protocol/transport'
import type { World } from '../../stand-in/World'
import { median } from './median'

const messageCount = 1000
const longHistory = 100_000

async function logIn(address: string, { chat: service }: World, userID: string): Promise<ChatClient> {
  const chat = createChatClient(socketTransport(address, WebSocket as never), async () => {
    throw new Error('no files here')
  })
  await chat.init(0, 3, {})
  await chat.login(userID, service.signatureFor(userID))
  return chat
}

/** Returns the milliseconds that messages take from one client to another, and that opening a long conversation takes. */
export async function measureChatService(address: string, world: World) {
  const [senderID, receiverID] = world.people.users.map((user) => user.imUserId) as [string, string]
  const sender = await logIn(address, world, senderID)
  const receiver = await logIn(address, world, receiverID)

  // Keyed by the text, which is how the receiver finds the send time. The index keeps the texts
  // distinct.
  const sentAt = new Map<string, number>()
  const delays: number[] = []
  // Set up before the first message is sent, so that none arrives unheard. Resolves at the 1,000th
  // arrival.
  const allReceived = new Promise<void>((resolve) => {
    receiver.onMessages({
      new(message) {
        delays.push(performance.now() - sentAt.get(message.textElem!.text)!)
        if (delays.length === messageCount) resolve()
      },
    })
  })
  for (let index = 0; index < messageCount; index++) {
    const text = `第${index}条`
    const { data } = await sender.createText(text)
    // Noted after the message is created but before it is sent, because it can arrive before
    // `sendMessage` resolves.
    sentAt.set(text, performance.now())
    await sender.sendMessage({
      id: data!.id,
      receiver: receiverID,
      groupID: '',
      priority: 'normal',
      onlineUserOnly: false,
      needReadReceipt: false,
    })
  }
  await allReceived

  const customer = world.people.customers[0]!.imUserId
  world.chat.fill({ from: senderID, userID: customer }, longHistory)
  const openingStart = performance.now()
  await sender.getHistoryMessageList({ userID: customer, count: 20, direction: 'older', source: 'cloud', lastMsgSeq: -1 })
  const opened = performance.now() - openingStart
  return { usual: median(delays), slowest: Math.max(...delays), opened }
}
