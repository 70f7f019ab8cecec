import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { World } from '../../stand-in/World'
import { requests, sentTo, shownToasts, startBackEnd } from '../../test/app'
import { button } from '../../test/button'
import { QLYNetwork } from '../core/requests/QLYNetwork'
import { files } from '../platform/files'
import { notStarted } from '../platform/reader'
import { serverClock } from '../platform/serverClock'
import { OssBigFileSignEntity } from '../records/files'
import { AndroidX5WebView } from './AndroidX5WebView'
import { DownloadContract } from './DownloadContract'
import { WechatTools } from './WechatTools'

const path = '/temp/案卷.zip'

let world: World
beforeEach(async () => {
  world = await startBackEnd()
  await files.write(path, new Uint8Array(1000))
})

async function requestSign() {
  const params = { attachmentName: '案卷.zip', attachmentType: '14' }
  const { result } = await QLYNetwork.request(OssBigFileSignEntity, '/appapi/upload/stsToken', { method: 'post', params })
  return { ...result!, groupId: 'g2003', fileName: '案卷.zip' }
}

test('a big file is uploaded and posted to its group, and a second upload meanwhile is refused', async () => {
  serverClock.set(4_000_000_000) // as if the phone's clock were wrong
  onTestFinished(() => serverClock.set(Math.floor(Date.now() / 1000)))
  const sign = await requestSign()
  const upload = AndroidX5WebView.uploadBigFileToOss(path, sign)
  await AndroidX5WebView.uploadBigFileToOss(path, sign)
  await upload
  expect(requests.flatMap(({ query }) => query.Expires ?? [])).toContain('4000003600')
  expect(sentTo('/appapi/groupMsg/send')).toEqual([{ groupId: 'g2003', resource: sign.dir, fileName: '案卷.zip' }])
  expect(shownToasts()).toEqual(['正在上传大文件，请稍后再试！', '大文件发送成功，请到群内查看'])
  expect(world.chat.search('u1001', '案卷.zip')).toMatchObject([{ messages: [{ fileElem: { fileName: '案卷.zip', fileSize: 1000 } }] }])
})

test.each([
  ['is reported', undefined, ['发送失败']],
  ['is not reported if the caller can continue the upload', notStarted(), []],
])('an upload with expired credentials %s', async (_, state, toasts) => {
  const sign = { ...(await requestSign()), accessKeySecret: 'expired' }
  expect(await AndroidX5WebView.uploadBigFileToOss(path, sign, { state })).toBe('denied')
  expect(shownToasts()).toEqual(toasts)
  expect(sentTo('/appapi/groupMsg/send')).toEqual([])
})

test('a missing file is reported, and the user can upload again', async () => {
  const sign = await requestSign()
  expect(await AndroidX5WebView.uploadBigFileToOss('/temp/nothing', sign, { state: notStarted() })).toBe('failed')
  expect(shownToasts()).toEqual(['发送失败'])
  expect(await AndroidX5WebView.uploadBigFileToOss(path, sign)).toBe('posted')
})

test('the reader shares and downloads the visible document, even after another one was open on top', async () => {
  vi.restoreAllMocks()
  const share = vi.spyOn(WechatTools, 'wechatShareFile').mockResolvedValue()
  const download = vi.spyOn(DownloadContract, 'downContractFromUrl').mockResolvedValue()
  await AndroidX5WebView.initX5()
  for (const name of ['甲', '乙']) {
    await files.write(`/temp/${name}.txt`, name)
    await AndroidX5WebView.androidOpenFile(`/temp/${name}.txt`, name, `https://files.example/${name}`)
  }
  await button('返回').last().click()
  await button('分享').click()
  await button('下载').click()
  expect(share).toHaveBeenCalledExactlyOnceWith('https://files.example/甲', { title: '甲.txt' })
  await expect.poll(() => download).toHaveBeenCalledExactlyOnceWith('https://files.example/甲', { fileName: '甲.txt' })
  await button('返回').click()
})
