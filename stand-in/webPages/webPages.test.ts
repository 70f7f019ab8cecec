import { expect, test } from 'vitest'
import { createWorld } from '../World'
import { webPages } from '.'

test('the page that leads to the app does so for those who are not in it', async () => {
  const pages = webPages(createWorld([location.origin]))
  const htmlAt = async (address: string) => (await pages.request(address)).text()
  expect(await htmlAt('/invite_download')).toContain('href="/"')
  expect(await htmlAt('/invite_download?app=true')).not.toContain('href="/"')
})
