import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { newerBuild } from './serviceWorker/newerBuild'
import { type UpdateEvent, updater } from './updater'

const url = URL.createObjectURL(new Blob(['the package']))
const md5 = '3C2B37C8FE170986ED7A4C96476371E9'

function collectEvents() {
  const events: UpdateEvent[] = []
  onTestFinished(updater.onEvent((event) => events.push(event)))
  return events
}

test('starts the installation of a package with the right checksum', async () => {
  const events = collectEvents()
  const pendingUpdate = updater.start({ url, md5, fileName: 'quillory.apk' })
  await page.getByRole('dialog', { name: '模拟系统安装' }).getByRole('button', { name: '取消' }).click()
  await pendingUpdate
  expect(events[0]).toEqual({ status: 'downloading', value: '' })
  expect(events.slice(-2)).toEqual([
    { status: 'downloading', value: '100' },
    { status: 'installing', value: '' },
  ])
})

test('shows that the installation is running until the app restarts', async () => {
  const { promise, resolve } = Promise.withResolvers<never>()
  vi.spyOn(newerBuild, 'open').mockReturnValue(promise)
  const pendingUpdate = updater.start({ url, md5, fileName: 'quillory.apk' })
  await page.getByRole('button', { name: '安装' }).click()
  await expect.element(page.getByRole('status')).toHaveTextContent('正在安装')
  resolve(undefined as never)
  await pendingUpdate
})

test.each([
  ['a wrong checksum', url, '0'.repeat(32), 'checksumError'],
  ['a missing package', 'blob:missing', '', 'downloadError'],
])('installs nothing with %s', async (_, address, checksum, status) => {
  const events = collectEvents()
  await updater.start({ url: address, md5: checksum, fileName: 'quillory.apk' })
  expect(events.at(-1)).toEqual({ status, value: '' })
})
