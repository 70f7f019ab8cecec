import { StorageManager } from './core/account/StorageManager'
import { navigator, type PageName, pop, pushNamed, removeRouteUntil } from './core/pages/navigator'
import { QLYNetwork } from './core/requests/QLYNetwork'
import { chat } from './platform/chat'
import { any } from './records/mapping'
import { UserLoginEntity } from './records/user'

/**
 * In development every page has a URL: `/#/routeName`, or `/#/routeName?{"key":"value"}` with an argument.
 * In the console, `app.logIn('13800000001')` changes the user, and
 * `app.answerInstead({ path: '/appapi/notice/list', status: 404, times: 1 })` changes a response of the stand-in. A 500 needs
 * `times: 3` to be visible, because the app retries. Without `times`, the change lasts until
 * `app.answerInstead({ path: '/appapi/notice/list' })`.
 */
export async function startDevelopmentTools() {
  Object.assign(window, { app: { pushNamed, pop, navigator, logIn, answerInstead, chat } })
  window.addEventListener('hashchange', openPageOfUrl)
  await openPageOfUrl()
}

async function openPageOfUrl() {
  const [name, args] = decodeURIComponent(location.hash.slice(1)).split(/\?(.*)/s)
  if (!name?.startsWith('/') || name === '/') return
  void pushNamed(name as PageName, { args: args ? JSON.parse(args) : undefined, preventDuplicates: false })
}

async function logIn(phoneNumber: string, password = 'quillory123') {
  const params = { phoneNumber, password }
  const { result } = await QLYNetwork.request(UserLoginEntity, '/publicApi/login/password', { method: 'post', params })
  await StorageManager.setUserDetails(result)
  removeRouteUntil('/') // otherwise the app would restore the pages of the previous user
  location.reload()
}

async function answerInstead(override: {
  path: string
  status?: number
  body?: string
  delayMs?: number
  isLost?: boolean
  times?: number
}) {
  await QLYNetwork.request(any, '/publicApi/standIn/answerInstead', { method: 'post', params: override })
}
