import { phoneStore } from './PhoneStore'

/** What one account keeps on this phone, until the notebook is closed. */
export class Notebook {
  private isClosed = false

  constructor(private readonly userID: string) {}

  async get<T>(name: string): Promise<T | undefined> {
    const [value] = await phoneStore.read<T>(this.userID, name, name)
    return value
  }

  readAll = <T>(folder: string) => phoneStore.read<T>(this.userID, `${folder}/`, `${folder}/\uffff`)

  /** The names in a folder, without that of the folder. */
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
}
