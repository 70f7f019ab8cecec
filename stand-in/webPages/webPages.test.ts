import { expect, test } from 'vitest'
import { createWorld } from '../World'
import { webPages } from '.'

const world = createWorld([location.origin])
const pages = webPages(world)
const htmlAt = async (address: string) => (await pages.request(address)).text()

test('the page that leads to the app does so for those who are not in it', async () => {
  expect(await htmlAt('/invite_download')).toContain(`href="${location.origin}"`)
  expect(await htmlAt('/invite_download?app=true')).not.toContain(`href="${location.origin}"`)
})

test('a nickname is a text on the page of the payment code, whatever it says', async () => {
  const [user] = world.people.users
  user!.nickname = '<img src onerror=alert(1)>'
  const page = new DOMParser().parseFromString(await htmlAt(`/h5/payment_code/${user!.userId}`), 'text/html')
  expect(page.querySelector('h1')!.textContent).toBe(`${user!.nickname}的付款码`)
})
