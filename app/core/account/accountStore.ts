import { type StoredValue, store } from '../../platform/store'
import { AccountEnd } from '../events'

const prefix = 'account '
export const isOfAccount = (name: string) => name.startsWith(prefix)

/** What is kept for the present account alone. It outlives the app and a lost login, and goes when the account ends here. */
export const accountStore = {
  get: (name: string) => store.get(prefix + name),
  set: (name: string, value: StoredValue) => store.set(prefix + name, value),
  remove: (name: string) => store.remove(prefix + name),
}

/** The user has agreed to sign out. If the login is lost or the app ends before that is done, they have signed out all the same. */
export const isSigningOut = {
  get: () => accountStore.get('isSigningOut') === true,
  set: (isIt: boolean) => void accountStore.set('isSigningOut', isIt),
}

/** Whether something that is kept for the account speaks of this: a form of its files, say. */
export const isMentioned = (text: string) =>
  store.names().some((name) => isOfAccount(name) && String(store.get(name)).includes(JSON.stringify(text).slice(1, -1)))

/** The account has ended on this phone: nothing that was kept for it stays. */
export function forgetAccount() {
  for (const name of store.names()) if (isOfAccount(name)) void store.remove(name)
  AccountEnd.fire()
}

/** What waits for an account whose login was lost is not for the next one. */
export function keepFor(userId: unknown) {
  const [owner, before] = [String(userId), accountStore.get('owner')]
  if (before === owner) return
  if (before || store.isRead()) forgetAccount() // what can't be read may be their own
  void accountStore.set('owner', owner)
}
