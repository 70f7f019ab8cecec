import { earlyStore } from '../earlyStore'
import { uuidV4 } from '../util/uuid'

/** The id that a vendor, or Android itself, would give this phone: random, and the same at every start. */
export function stableId(vendor: string): string {
  const key = `${vendor}Id`
  const id = earlyStore.get(key) ?? uuidV4().replaceAll('-', '')
  earlyStore.set(key, id)
  return id
}
