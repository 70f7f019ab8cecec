/*
 * Stores a six-byte HTML file and fetches it through the routes of chatFiles, calling them in
 * process without a network server.
 */
import { expect, test } from 'vitest'
import { createPeople } from '../people'
import { chatFiles, chatFilesPath } from './filesArea'
import { createChatService } from './service'

test('the back end serves files whole or in ranges, and browsers open them in a sandbox', async () => {
  const service = createChatService(createPeople(6), { filesAt: `https://app.example${chatFilesPath}` })
  const file = { uuid: 'f1', name: '页 面.html', type: 'text/html', size: 6, at: 0 }
  const { url } = service.as('u1001').putFile(file, new TextEncoder().encode('abcdef'))
  const area = chatFiles(service)
  const wholeResponse = await area.request(url)
  expect(await wholeResponse.text()).toBe('abcdef')
  expect(wholeResponse.headers.get('Content-Security-Policy')).toBe('sandbox')
  // Both ends of a byte range are inclusive and count from 0, so 2-3 of 'abcdef' is 'cd'.
  const partialResponse = await area.request(url, { headers: { Range: 'bytes=2-3' } })
  expect([partialResponse.status, partialResponse.headers.get('Content-Range'), await partialResponse.text()]).toEqual([
    206,
    'bytes 2-3/6',
    'cd',
  ])
  // Only the id in the address changes, so the 404 comes from the file lookup.
  expect((await area.request(url.replace('f1', 'f2'))).status).toBe(404)
})
