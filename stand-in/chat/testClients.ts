import { expect, onTestFinished } from 'vitest'
import { type ChatClient, type ChatResponse, createChatClient, type Message } from '../../app/platform/chat'
import type { Disk } from '../../app/platform/chat/phone/disk'
import { phoneStore } from '../../app/platform/chat/phone/PhoneStore'
import type { Packet, PacketConnection, PacketConnectionHandlers, Sending, Transport } from '../../app/platform/chat/protocol'
import { wait } from '../../app/platform/wait'
import { createPeople } from '../people'
import { type ChatService, createChatService } from './service'

/** Creates a chat service for one test, and clears the phone's storage. */
export async function startService(): Promise<ChatService> {
  await phoneStore.clear()
  return createChatService(createPeople(6))
}

/** A connection to the service that tests can disturb. */
export class TestConnection {
  isDown = false
  /** The app's frames reach the service, but its responses are lost. */
  losesResponses = false
  /** Upload speed. A large frame delays the following ones on the same connection. */
  bytesPerMs = Number.POSITIVE_INFINITY
  /** Responses and events that contain this text are held back until `releaseHeld()`. */
  heldText = ''
  /** All packets that the app has sent. */
  readonly sent: Packet[] = []
  private readonly links = new Set<PacketConnection>()
  private readonly silentLinks = new WeakSet<PacketConnection>()
  private heldDeliveries: (() => void)[] = []

  constructor(private readonly service: ChatService) {}

  readonly transport: Transport = (handlers: PacketConnectionHandlers): PacketConnection => {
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
        if (this.silentLinks.has(link)) return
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

  /** Kills the open connections silently: no data passes, and the app gets no close event. */
  breakSilently() {
    for (const link of this.links) this.silentLinks.add(link)
  }

  restore() {
    this.isDown = false
    this.losesResponses = false
  }

  releaseHeld() {
    this.heldText = ''
    for (const deliver of this.heldDeliveries) deliver()
    this.heldDeliveries = []
  }

  private receive(link: PacketConnection, deliver: () => void, packet: Packet) {
    if (this.losesResponses || this.silentLinks.has(link)) return
    if (this.heldText && String(packet).includes(this.heldText)) this.heldDeliveries.push(deliver)
    else deliver()
  }
}

export function memoryDisk(files: Record<string, Blob> = {}): Disk {
  return async () => ({
    tempDir: async () => '/temp',
    exists: async (path) => path in files,
    list: async (folder) => {
      const depth = folder.split('/').length + 1
      const pathsInside = Object.keys(files).filter((path) => path.startsWith(`${folder}/`))
      return [...new Set(pathsInside.map((path) => path.split('/').slice(0, depth).join('/')))]
    },
    read: async (path) => files[path] as File,
    delete: async (path) => void delete files[path],
    async toFile(url, path) {
      files[path] = await (await fetch(url)).blob()
      return 'done'
    },
  })
}

export const expectSuccess = async <T>(response: Promise<ChatResponse<T>>): Promise<T> => {
  const { code, desc, data } = await response
  expect(desc).toBe('')
  expect(code).toBe(0)
  return data as T
}

export interface Client {
  chat: ChatClient
  connection: TestConnection
  /** Texts of the received messages, in order. */
  received: string[]
  sessionEvents: string[]
  sendText(text: string, to?: { receiver?: string; groupID?: string }): Promise<ChatResponse<Message>>
}

/** Creates a chat client that is not logged in. */
export async function startClient(service: ChatService, disk = memoryDisk()): Promise<Client> {
  const connection = new TestConnection(service)
  const chat = createChatClient(connection.transport, disk)
  onTestFinished(async () => void (await chat.logout())) // otherwise the client would write into the next test's storage
  const received: string[] = []
  const sessionEvents: string[] = []
  const logEvent = (name: string) => () => void sessionEvents.push(name)
  await chat.init(1400000000, 3, {
    connected: logEvent('connected'),
    kickedOffline: logEvent('kickedOffline'),
    userSigExpired: logEvent('userSigExpired'),
  })
  chat.onMessages({ new: ({ textElem, elemType }) => received.push(textElem?.text ?? `#${elemType}`) })
  return {
    chat,
    connection,
    received,
    sessionEvents,
    async sendText(text, to) {
      const { id } = await expectSuccess(chat.createText(text))
      return chat.sendMessage(sendOptions(id, to))
    },
  }
}

export async function startLoggedIn(service: ChatService, userID: string, disk = memoryDisk()): Promise<Client> {
  const client = await startClient(service, disk)
  await expectSuccess(client.chat.login(userID, service.signatureFor(userID)))
  return client
}

export const textsOf = (messages: Message[]) => messages.map(({ textElem }) => textElem?.text)

/** Returns the texts of a chat from the service, newest last. */
export async function loadTexts(userID: string, { chat }: Client, count = 20) {
  const page = await expectSuccess(chat.getHistoryMessageList({ userID, count, direction: 'older', source: 'cloud' }))
  return textsOf(page.messageList).reverse()
}

/** Options to send a message: the defaults, overridden by `options`. */
export const sendOptions = (id: string, options: Partial<Sending> = {}): Sending => ({
  id,
  receiver: '',
  groupID: '',
  priority: 'normal',
  onlineUserOnly: false,
  needReadReceipt: false,
  ...options,
})
