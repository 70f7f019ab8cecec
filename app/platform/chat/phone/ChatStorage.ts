import { phoneStore } from './PhoneStore'

/** The fields that a record must have, by folder. Other records are ignored, because an older build may have written them. */
const shapes: Record<string, unknown> = {
  self: { userID: '' },
  session: { id: '', seen: 0 },
  conversations: [{ conversationID: '', orderKey: 0 }],
  messages: { list: [], stretches: [], newest: 0 },
  unsent: { message: {}, sending: {}, order: 0 },
  changes: { call: '', values: [] },
  files: { conversationID: '', paths: {} },
}

function hasShape(value: any, shape: any): boolean {
  if (Array.isArray(shape)) return Array.isArray(value) && value.every((item) => !shape.length || hasShape(item, shape[0]))
  if (typeof shape !== 'object') return typeof value === typeof shape
  return Boolean(value) && Object.keys(shape).every((name) => hasShape(value[name], shape[name]))
}

/** The stored records of one account. After `close()`, nothing more is written. */
export class ChatStorage {
  private isClosed = false

  constructor(private readonly userID: string) {}

  async get<T>(name: string): Promise<T | undefined> {
    const [value] = await this.read<T>(name, name)
    return value
  }

  readAll = <T>(folder: string) => this.read<T>(`${folder}/`, `${folder}/\uffff`)

  /** The names of a folder's records, without the folder's own name. */
  async namesIn(folder: string): Promise<string[]> {
    const keys = await phoneStore.keys()
    return keys.flatMap(([userID, name]) => (userID === this.userID && name.startsWith(`${folder}/`) ? name.slice(folder.length + 1) : []))
  }

  /** Without a value the record is removed. */
  set(name: string, value?: unknown) {
    if (!this.isClosed) phoneStore.set(this.userID, name, value)
  }

  close() {
    this.isClosed = true
  }

  private async read<T>(from: string, to: string): Promise<T[]> {
    const shape = shapes[from.split('/')[0]!]
    return (await phoneStore.read<T>(this.userID, from, to)).filter((record) => !shape || hasShape(record, shape))
  }
}
