import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { answerInstead, answerLater, envelope, exampleFile, openApp, requests, sentTo, waitUntilLoaded } from '../../../test/app'
import { button } from '../../../test/button'
import { endLogin } from '../../core/account/loginSignal'
import { loading } from '../../core/pages/loading'
import { navigator, pushNamed } from '../../core/pages/navigator'
import { files } from '../../platform/files'
import { fileExport } from '../../platform/files/fileExport'
import { reader } from '../../platform/reader'
import { AndroidX5WebView } from '../AndroidX5WebView'
import { DownloadContract } from '../DownloadContract'
import { WechatTools } from '../WechatTools'
import { DownOpenShareTools } from './DownOpenShareTools'

const { downloadOpenShareFile } = DownOpenShareTools
const contractUrl = exampleFile('法律服务合同.txt')
const privateFileUrl = `${location.origin}/stand-in-files/private/examples/${encodeURIComponent('委托书.pdf')}`
const listFetchedPaths = () => requests.filter(({ path }) => path.startsWith('/stand-in-files')).map(({ path }) => decodeURIComponent(path))

beforeEach(async () => {
  await openApp('/searchCustomers')
  vi.spyOn(fileExport, 'save').mockReturnValue()
})

test('a downloaded file is stored at the shown path, and opens from the notice, which the back key does not close', async () => {
  const open = vi.spyOn(reader, 'open').mockResolvedValue()
  await DownloadContract.downContractFromUrl(contractUrl, { fileName: '服务合同_终稿.txt' })
  const bar = page.getByRole('status').filter({ hasText: '下载成功' })
  const [, path] = /文件路径是(\/sdcard\/download\/服务合同_\d+\.txt)/.exec(bar.element().textContent!)!
  expect(await (await files.read(path!)).text()).toContain('法律服务合同')
  expect(fileExport.save).toHaveBeenCalledOnce()

  void pushNamed('/report')
  navigator.back()
  expect(navigator.openRouteNames).toEqual(['/searchCustomers'])
  await bar.getByRole('button', { name: '点击查看' }).click()
  await expect.poll(() => open).toHaveBeenCalledExactlyOnceWith(path, '服务合同_终稿.txt')
  await expect.element(bar).not.toBeInTheDocument()
})

test('a download that starts in the document reader is reported above the reader, and a double click starts only one download', async () => {
  await AndroidX5WebView.initX5()
  await downloadOpenShareFile(contractUrl, { operationType: 'open' })
  const download = button('下载')
  await expect.element(download).toBeVisible()
  requests.length = 0
  await userEvent.dblClick(download)
  await page.getByRole('status').getByRole('button', { name: '关闭' }).click()
  expect(listFetchedPaths()).toHaveLength(1)
  await userEvent.keyboard('{Escape}')
  await expect.element(download).not.toBeInTheDocument()
})

test('leaving the page ends the loading indicator of a download', async () => {
  void pushNamed('/aiTools')
  await expect.element(page.getByRole('heading', { name: '法律工具' })).toBeVisible()
  await waitUntilLoaded()
  const respond = answerLater({ path: decodeURI(new URL(contractUrl).pathname) })
  const download = downloadOpenShareFile(contractUrl, { operationType: 'open' })
  await expect.poll(() => loading.count).toBe(1)
  navigator.back()
  await waitUntilLoaded()
  await respond()
  await download
})

test('a download that was cut off by the end of a login can be repeated', async () => {
  const open = vi.spyOn(reader, 'open').mockResolvedValue()
  answerLater({ path: decodeURI(new URL(contractUrl).pathname), times: 1 })
  void downloadOpenShareFile(contractUrl, { operationType: 'open' })
  await expect.poll(listFetchedPaths).toHaveLength(1)
  endLogin()
  await downloadOpenShareFile(contractUrl, { operationType: 'open' })
  expect(open).toHaveBeenCalledOnce()
})

test('parallel downloads each end with their own action, whichever finishes first', async () => {
  const open = vi.spyOn(reader, 'open').mockResolvedValue()
  const share = vi.spyOn(WechatTools, 'wechatShareFile').mockResolvedValue()
  answerInstead({ path: decodeURI(new URL(contractUrl).pathname), delayMs: 300, times: 1 })
  await Promise.all([
    downloadOpenShareFile(contractUrl, { fileName: '慢', operationType: 'open' }),
    downloadOpenShareFile(exampleFile('法律服务合同.pdf'), { fileName: '快', operationType: 'share' }),
  ])
  expect(open).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/^\/temp\/慢_\d+\.txt$/), '慢.txt')
  expect(share).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/^\/sdcard\/download\/快_\d+\.pdf$/), { title: '快.pdf' })
})

test('a file that was to be shared is only stored if the user has left the page', async () => {
  const share = vi.spyOn(WechatTools, 'wechatShareFile').mockResolvedValue()
  void pushNamed('/report')
  const path = '/appapi/common/getDownloadUrl'
  const respond = answerLater({ path, times: 1 })
  void downloadOpenShareFile(privateFileUrl, { operationType: 'share' })
  await expect.poll(() => sentTo(path)).toHaveLength(1)
  navigator.back()
  await respond()
  await expect.element(page.getByText('下载成功')).toBeVisible()
  expect(share).not.toHaveBeenCalled()
})

test('audio files and videos open in their own viewers', async () => {
  await downloadOpenShareFile(exampleFile('服务介绍.mp3'), { operationType: 'open' })
  await expect.element(page.getByRole('heading', { name: '播放音频' })).toBeVisible()
  await downloadOpenShareFile(exampleFile('平台介绍.mp4'), { operationType: 'open' })
  await expect.element(page.getByRole('dialog', { name: '预览' })).toBeVisible()
})

test('a private file is downloaded from its signed URL, and not at all without one', async () => {
  vi.spyOn(reader, 'open').mockResolvedValue()
  await downloadOpenShareFile(privateFileUrl, { operationType: 'open' })
  expect(reader.open).toHaveBeenCalledOnce()
  expect(requests.at(-1)!.query).toHaveProperty('sign')

  answerInstead({ path: '/appapi/common/getDownloadUrl', body: envelope('') })
  requests.length = 0
  await downloadOpenShareFile(privateFileUrl)
  await expect.element(page.getByRole('alert')).toHaveTextContent('文件链接有误！')
  expect(listFetchedPaths()).toEqual([])
})

test('a big file is downloaded only once, and keeps its name', async () => {
  const name = `案卷_${Date.now()}.zip`
  const options = { fileName: name, isBigFile: true, operationType: 'open' } as const
  await downloadOpenShareFile(contractUrl, options)
  await expect.element(page.getByText(`文件路径是/sdcard/download/${name}`)).toBeVisible()
  await downloadOpenShareFile(contractUrl, options)
  await expect.element(page.getByText('已经下载')).toBeVisible()
  expect(listFetchedPaths()).toHaveLength(1)

  await downloadOpenShareFile(exampleFile('法律服务合同.pdf'), options)
  const copyPath = `/sdcard/download/${name.replace('.zip', '(1).zip')}`
  await expect.element(page.getByText(`文件路径是${copyPath}`)).toBeVisible()
  expect(await (await files.read(copyPath)).text()).toContain('PDF')
})

test('a failed download leaves no file behind', async () => {
  await downloadOpenShareFile(exampleFile('没有.pdf'), { fileName: '没有', operationType: 'down' })
  await expect.element(page.getByRole('alert')).toHaveTextContent('下载失败')
  const storedPaths = await files.list('/sdcard/download').catch(() => [])
  expect(storedPaths.filter((path) => path.includes('没有'))).toEqual([])
})
