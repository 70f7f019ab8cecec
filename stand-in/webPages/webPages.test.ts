import { expect, test } from 'vitest'
import { createWorld } from '../World'
import { webPages } from '.'

const world = createWorld([location.origin])
const pages = webPages(world)
const htmlAt = async (address: string) => (await pages.request(address)).text()

test('the invitation page links to the app only outside the app', async () => {
  expect(await htmlAt('/invite_download')).toContain(`href="${location.origin}"`)
  expect(await htmlAt('/invite_download?app=true')).not.toContain(`href="${location.origin}"`)
})

test('HTML in a nickname is escaped on the payment code page', async () => {
  const [user] = world.people.users
  user!.nickname = '<img src onerror=alert(1)>'
  const page = new DOMParser().parseFromString(await htmlAt(`/h5/payment_code/${user!.userId}`), 'text/html')
  expect(page.querySelector('h1')!.textContent).toBe(`${user!.nickname}的付款码`)
})
