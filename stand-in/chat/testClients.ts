import { expect, onTestFinished } from 'vitest'
import { type Chat, type ChatAnswer, createChat, type Message } from '../../app/platform/chat'
import type { Disk } from '../../app/platform/chat/phone/disk'
import { phoneStore } from '../../app/platform/chat/phone/PhoneStore'
import type { Link, LinkHandlers, Packet, Sending, Transport } from '../../app/platform/chat/protocol'
import { wait } from '../../app/platform/wait'
import { createPeople } from '../people'
import { type ChatService, createChatService } from './service'

/** A chat service of its own for one test, and a phone that remembers nothing. */
export async function startService(): Promise<ChatService> {
  await phoneStore.clear()
  return createChatService(createPeople(6))
}

/** A line to the service that a test can break. */
export class Line {
  isDown = false
  /** Frames leave the app, but nothing comes back any more. */
  isDeaf = false
  /** How fast frames leave. A large one holds up those behind it on the same connection. */
  bytesPerMs = Number.POSITIVE_INFINITY
  /** Frames with this text wait until the line lets go. */
  heldText = ''
  /** What the app has sent. */
  readonly sent: Packet[] = []
  private readonly links = new Set<Link>()
  private readonly dead = new WeakSet<Link>()
  private held: (() => void)[] = []

  constructor(private readonly service: ChatService) {}

  readonly transport: Transport = (handlers: LinkHandlers): Link => {
    if (this.isDown) {
      setTimeout(handlers.closed)
      return { send() {}, close() {} }
    }
    const link = this.service.connect({ ...handlers, received: (packet) => this.receive(link, () => handlers.received(packet), packet) })
    let queue = Promise.resolve()
    this.links.add(link)
    return {
      close: link.close,
      send: (packet) => {
        this.sent.push(packet)
        if (this.dead.has(link)) return
        if (this.bytesPerMs === Number.POSITIVE_INFINITY) return link.send(packet)
        queue = queue.then(() => wait(packet.length / this.bytesPerMs))
        void queue.then(() => link.send(packet))
      },
    }
  }

  cut() {
    this.isDown = true
    for (const link of this.links) link.close()
    this.links.clear()
  }

  /** The present connections carry nothing any more, and nobody is told. */
  die() {
    for (const link of this.links) this.dead.add(link)
  }

  restore() {
    this.isDown = false
    this.isDeaf = false
  }

  letGo() {
    this.heldText = ''
    for (const pass of this.held) pass()
    this.held = []
  }

  private receive(link: Link, pass: () => void, packet: Packet) {
    if (this.isDeaf || this.dead.has(link)) return
    if (this.heldText && String(packet).includes(this.heldText)) this.held.push(pass)
    else pass()
  }
}

/** A disk in memory. */
export function memoryDisk(files: Record<string, Blob> = {}): Disk {
  return async () => ({
    tempDir: async () => '/temp',
    exists: async (path) => path in files,
    list: async (folder) => {
      const depth = folder.split('/').length + 1
      const inside = Object.keys(files).filter((path) => path.startsWith(`${folder}/`))
      return [...new Set(inside.map((path) => path.split('/').slice(0, depth).join('/')))]
    },
    read: async (path) => files[path] as File,
    delete: async (path) => void delete files[path],
    async toFile(url, path) {
      files[path] = await (await fetch(url)).blob()
      return 'done'
    },
  })
}

export const okay = async <T>(answer: Promise<ChatAnswer<T>>): Promise<T> => {
  const { code, desc, data } = await answer
  expect(desc).toBe('')
  expect(code).toBe(0)
  return data as T
}

export interface Client {
  chat: Chat
  line: Line
  /** Texts of the messages that have arrived, in order. */
  received: string[]
  happened: string[]
  say(text: string, to?: { receiver?: string; groupID?: string }): Promise<ChatAnswer<Message>>
}

/** Somebody with the app open, who has not logged in yet. */
export async function start(service: ChatService, disk = memoryDisk()): Promise<Client> {
  const line = new Line(service)
  const chat = createChat(line.transport, disk)
  onTestFinished(async () => void (await chat.logout())) // else it would go on writing into the next test's phone
  const received: string[] = []
  const happened: string[] = []
  const note = (name: string) => () => void happened.push(name)
  await chat.init(1400000000, 3, {
    connected: note('connected'),
    kickedOffline: note('kickedOffline'),
    userSigExpired: note('userSigExpired'),
  })
  chat.onMessages({ new: ({ textElem, elemType }) => received.push(textElem?.text ?? `#${elemType}`) })
  return {
    chat,
    line,
    received,
    happened,
    async say(text, to) {
      const { id } = await okay(chat.createText(text))
      return chat.sendMessage(sending(id, to))
    },
  }
}

export async function enter(service: ChatService, userID: string, disk = memoryDisk()): Promise<Client> {
  const client = await start(service, disk)
  await okay(client.chat.login(userID, service.signatureFor(userID)))
  return client
}

export const textsOf = (messages: Message[]) => messages.map(({ textElem }) => textElem?.text)

/** What the service has of a chat with somebody, the newest last. */
export async function textsWith(userID: string, { chat }: Client, count = 20) {
  const page = await okay(chat.getHistoryMessageList({ userID, count, direction: 'older', source: 'cloud' }))
  return textsOf(page.messageList).reverse()
}

/** How a message is sent: as everyday ones are, but for what is said here. */
export const sending = (id: string, more: Partial<Sending> = {}): Sending => ({
  id,
  receiver: '',
  groupID: '',
  priority: 'normal',
  onlineUserOnly: false,
  needReadReceipt: false,
  ...more,
})
