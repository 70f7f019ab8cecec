import { expect } from 'vitest'
import { type Chat, type ChatAnswer, createChat, type Message } from '../../app/platform/chat'
import type { Disk } from '../../app/platform/chat/disk'
import type { Link, LinkHandlers, Transport } from '../../app/platform/chat/protocol'
import type { ChatService } from './service'

/** A line to the service that a test can break. */
class Line {
  isDown = false
  /** Frames leave the app, but nothing comes back any more. */
  isDeaf = false
  /** What the app has sent. */
  readonly sent: string[] = []
  private end = () => {}

  constructor(private readonly service: ChatService) {}

  readonly transport: Transport = (handlers: LinkHandlers): Link => {
    if (this.isDown) {
      setTimeout(handlers.closed)
      return { send() {}, close() {} }
    }
    const link = this.service.connect({ ...handlers, received: (frame) => this.isDeaf || handlers.received(frame) })
    this.end = link.close
    return {
      close: link.close,
      send: (frame) => {
        this.sent.push(frame)
        link.send(frame)
      },
    }
  }

  cut() {
    this.isDown = true
    this.end()
  }

  restore() {
    this.isDown = false
    this.isDeaf = false
  }
}

/** A disk in memory. */
export function memoryDisk(files: Record<string, Blob> = {}): Disk {
  return async () => ({
    tempDir: async () => '/temp',
    exists: async (path) => path in files,
    list: async () => Object.keys(files),
    read: async (path) => files[path] as File,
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

/** Somebody with the app open. */
export async function enter(service: ChatService, userID: string, disk = memoryDisk()): Promise<Client> {
  const line = new Line(service)
  const chat = createChat(line.transport, disk)
  const received: string[] = []
  const happened: string[] = []
  const note = (name: string) => () => void happened.push(name)
  await chat.init(1400000000, 3, {
    connected: note('connected'),
    kickedOffline: note('kickedOffline'),
    userSigExpired: note('userSigExpired'),
  })
  chat.onMessages({ new: ({ textElem, elemType }) => received.push(textElem?.text ?? `#${elemType}`) })
  await okay(chat.login(userID, service.signatureFor(userID)))
  return {
    chat,
    line,
    received,
    happened,
    async say(text, to) {
      const { id } = await okay(chat.createText(text))
      return chat.sendMessage({ id, receiver: '', groupID: '', ...to, priority: 'normal', onlineUserOnly: false, needReadReceipt: false })
    },
  }
}
