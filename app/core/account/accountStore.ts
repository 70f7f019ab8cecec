import { type StoredValue, store } from '../../platform/store'
import { AccountEnd } from '../events'

const prefix = 'account '
export const isOfAccount = (name: string) => name.startsWith(prefix)

/** Storage of the current account. It survives a restart and a lost login, but not signing out or the login of another user. */
export const accountStore = {
  get: (name: string) => store.get(prefix + name),
  set: (name: string, value: StoredValue) => store.set(prefix + name, value),
  remove: (name: string) => store.remove(prefix + name),
}

/**
 * Stored once the user has confirmed signing out, so that signing out is completed even if the login is lost or the app is killed
 * first.
 */
export const isSigningOut = {
  get: () => accountStore.get('isSigningOut') === true,
  set: (value: boolean) => void accountStore.set('isSigningOut', value),
}

/** Whether anything stored for the account contains this text, such as a draft that names a file. */
export const isInAccountData = (text: string) =>
  store.names().some((name) => isOfAccount(name) && String(store.get(name)).includes(JSON.stringify(text).slice(1, -1)))

export function deleteAccountData() {
  for (const name of store.names()) if (isOfAccount(name)) void store.remove(name)
  AccountEnd.fire()
}

/** Assigns the storage to a user. If it belongs to another user, its data is deleted first. */
export function claimAccountStore(userId: unknown) {
  const [owner, previousOwner] = [String(userId), accountStore.get('owner')]
  if (previousOwner === owner) return
  if (previousOwner || store.isRead()) deleteAccountData() // keeps unreadable data, which may belong to this user
  void accountStore.set('owner', owner)
}
