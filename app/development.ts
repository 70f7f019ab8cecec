import { navigator, pop, pushNamed } from './core/navigator'
import { QLYNetwork } from './core/QLYNetwork'
import { StorageManager } from './core/StorageManager'
import { chat } from './platform/chat'
import { UserLoginEntity } from './records/user'

/**
 * In development every page has an address: `/#/routeName`, or `/#/routeName?{"key":"value"}` with its argument.
 * `app.logIn('13800000001')` in the console changes the user.
 */
export async function openAddress() {
  Object.assign(window, { app: { pushNamed, pop, navigator, logIn, chat } })
  window.addEventListener('hashchange', open)
  await open()
}

async function open() {
  const [name, args] = decodeURIComponent(location.hash.slice(1)).split(/\?(.*)/s)
  if (!name?.startsWith('/') || name === '/') return
  void pushNamed(name, { args: args ? JSON.parse(args) : undefined, preventDuplicates: false })
}

async function logIn(phoneNumber: string, password = 'quillory123') {
  const params = { phoneNumber, password }
  const { result } = await QLYNetwork.request(UserLoginEntity, '/publicApi/login/password', { method: 'post', params })
  await StorageManager.setUserDetails(result)
  location.reload()
}
