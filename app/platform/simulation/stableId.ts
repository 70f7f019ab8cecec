import { util } from '../util'

/** The id that a vendor would give this phone: random, and the same at every start. */
export function stableId(vendor: string): string {
  const key = `${vendor}Id`
  const id = localStorage.getItem(key) ?? util.uuidV4().replaceAll('-', '')
  localStorage.setItem(key, id)
  return id
}
