/*
 * Runs the push code against the test back end. Messages go in through `getuiEvents` or
 * `showNotice`, and a spy on `notifications.show` records what would be displayed. The recorded
 * payloads are then fed back through `notificationTaps`, so one test covers the way from a message
 * to the opened page.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { requests, startBackEnd } from '../../../test/app'
import { completeSignOut } from '../../core/account/returnToLogin'
import { navigator, pushNamed } from '../../core/pages/navigator'
import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { getuiEvents } from '../../platform/getui'
import { notifications, notificationTaps } from '../../platform/notifications'
import { any } from '../../records/mapping'
import { GeTuiTools, LawMarketOrderPush } from './GeTuiTools'
import { JPushTools } from './JPushTools'
import { NotificationHelper } from './NotificationHelper'

const Blank = () => null
/**
 * The payload is JSON inside JSON, because `showNotice` parses twice. `fields` replaces the
 * default as a whole: with `{ title: 'a' }` there is no content.
 */
const message = (payload: object, fields: object = { title: '订单更新', content: '有人报名了' }) =>
  JSON.stringify({ payload: JSON.stringify(payload), ...fields })

afterEach(() => void vi.restoreAllMocks())

test('every request contains the ids of both push services', async () => {
  await startBackEnd()
  await Promise.all([JPushTools.initJPush(), GeTuiTools.initGeTui()])
  await QLYNetwork.request(any, '/publicApi/sys/checkVersion')
  const { headers } = requests.find(({ path }) => path === '/publicApi/sys/checkVersion')!
  expect([headers.get('registrationId'), headers.get('getuiClientId')]).toEqual([
    expect.stringMatching(/^\w{32}$/),
    expect.stringMatching(/^\w{32}$/),
  ])
})

test('a tap on a notification opens its own page, unless the user has signed out', async () => {
  await startBackEnd()
  navigator.table = { '/': async () => Blank, '/webView': async () => Blank, '/announcement': async () => Blank }
  void pushNamed('/')
  const show = vi.spyOn(notifications, 'show').mockResolvedValue()
  await NotificationHelper.initialize()
  const url = 'https://quillory.example/notice/7'
  getuiEvents.fire('payload', { payloadMsg: message({ type: 'notifyMessage', url }) })
  getuiEvents.fire('messageData', { payload: message({ type: 'notice', url }) })
  // The first payload is the URL. The second carries none, since `showNotice` takes over `url`
  // only for the type notifyMessage.
  const [firstPayload, secondPayload] = show.mock.calls.map(([{ payload = null }]) => payload)
  const tap = (payload: string | null | undefined, kind: 'notification' | 'action' = 'notification') =>
    notificationTaps.fire({ kind, actionId: '', payload: payload ?? null, input: null })

  tap(firstPayload, 'action')
  expect(navigator.openRouteNames).toEqual(['/'])
  tap(firstPayload)
  expect(navigator.routes.at(-1)).toMatchObject({ name: '/webView', args: { url } })
  tap(secondPayload)
  expect(navigator.openRouteNames.at(-1)).toBe('/announcement')

  const clearAll = vi.spyOn(notifications, 'clearAll')
  // The sign-out opens this route. The tap after it must add no page, because `openNotification`
  // returns early without a logged-in user.
  navigator.table['/login'] = async () => Blank
  completeSignOut()
  tap(firstPayload)
  expect(navigator.openRouteNames).toEqual(['/login'])
  await expect.poll(() => clearAll).toHaveBeenCalled()
})

test('a push about a marketplace order notifies its open page, and an invalid push is ignored', async () => {
  const show = vi.spyOn(notifications, 'show').mockResolvedValue()
  const onOrderPush = vi.fn()
  const stopListening = LawMarketOrderPush.on(onOrderPush)
  GeTuiTools.showNotice(message({ type: 'lawMarketOrder' }, { title: '订单更新', content: '有人报名了', orderId: '77' }))
  // In order: no text, no JSON, no object, a payload that is no JSON, and a notice without
  // content. The last passes both parses and is dropped only in `showNotification`.
  for (const text of [
    undefined,
    'hello',
    '[]',
    '{"payload":"hello","title":"a","content":"b"}',
    message({ type: 'notice' }, { title: 'a' }),
  ])
    GeTuiTools.showNotice(text)
  await expect.poll(() => onOrderPush.mock.calls).toEqual([[{ orderId: '77' }]])
  stopListening()
  // One entry for six calls shows that the five invalid ones displayed nothing.
  expect(show.mock.calls.map(([{ id, title, body }]) => [id, title, body])).toEqual([[1, '订单更新', '有人报名了']])
})
