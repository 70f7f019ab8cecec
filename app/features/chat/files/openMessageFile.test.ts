/*
 * Checks what a tap on a file message leads to: the picture preview, the phone's own viewer, a
 * download or a failure toast. The download function is replaced before each test, so the tests
 * judge it by its arguments, while the URL comes from a mocked chat service or back end.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, openApp, shownToasts } from '../../../../test/app'
import { navigator, pop, pushNamed } from '../../../core/pages/navigator'
import { chat, ElemType, type FileElem, type Message, messageWith } from '../../../platform/chat'
import { files } from '../../../platform/files'
import { reader } from '../../../platform/reader'
import { DownOpenShareTools } from '../../../services/files/DownOpenShareTools'
import { openMessageFile } from './openMessageFile'

const fileElem: FileElem = { path: '', fileName: '合同.pdf', fileSize: 1000, UUID: 'own', url: '', localUrl: '' }
const messageOf = (changes: Partial<FileElem> = {}): Message =>
  messageWith({ msgID: 'm1', groupID: 'g2001', seq: '999', elemType: ElemType.file, fileElem: { ...fileElem, ...changes } })

const download = () => vi.mocked(DownOpenShareTools.downloadOpenShareFile)

/** Makes the chat service return this URL for the file. */
const serveFileAt = (url: string, UUID = 'own') => {
  // Present only to complete the type of the result.
  const emptyElements = { imageElem: undefined, soundElem: undefined, videoElem: undefined }
  vi.spyOn(chat, 'getMessageOnlineUrl').mockResolvedValue({
    code: 0,
    desc: '',
    data: { ...emptyElements, fileElem: { ...fileElem, url, UUID } },
  })
}

beforeEach(async () => {
  await openApp('/searchCustomers')
  // Stops real downloads and starts each test with its own spy.
  vi.spyOn(DownOpenShareTools, 'downloadOpenShareFile').mockResolvedValue()
})

test('a picture is recognized by its extension', async () => {
  // The host and the folder contain `png` and `jpg`, but only the ending of the path may count.
  serveFileAt('https://png.example/jpg/合同.pdf')
  await openMessageFile(messageOf())
  expect(download()).toHaveBeenCalledWith('https://png.example/jpg/合同.pdf', expect.objectContaining({ operationType: 'open' }))
  // Capital letters and a query after the ending must not hide the picture.
  serveFileAt('https://a.example/照片.JPG?size=1')
  await openMessageFile(messageOf())
  await expect.element(page.getByRole('dialog', { name: '预览' })).toBeVisible()
  expect(download()).toHaveBeenCalledOnce()
})

test('"下载" saves the file, even if only the back end knows its URL; without a URL, a failure is shown', async () => {
  // The UUID differs from the message's, so this URL belongs to another file and the back end is
  // asked instead.
  serveFileAt('https://a.example/别的.pdf', 'another')
  const path = '/appapi/chatGroup/getGroupFileMsgUrl'
  // Answers once only, so the second opening below finds no URL.
  answerInstead({ path, body: JSON.stringify({ code: 200, msg: '', data: 'https://b.example/合同.png' }), times: 1 })
  // The URL ends in `.png`, yet an explicit download must save the file instead of showing a
  // preview.
  await openMessageFile(messageOf(), { download: true })
  expect(download()).toHaveBeenCalledExactlyOnceWith(
    'https://b.example/合同.png',
    expect.objectContaining({ fileName: '合同.pdf', operationType: 'down' }),
  )
  await openMessageFile(messageOf())
  expect(shownToasts().at(-1)).toBe('文件获取失败，请重试！')
  expect(download()).toHaveBeenCalledOnce()
})

// The limit is 100 * 1024 ** 2 = 104,857,600 bytes, and a file of exactly that size is not big. A
// zip file is treated as big at any size, because the app can't show it.
test.each([
  ['录像.mp4', 104_857_600, false],
  ['录像.mp4', 104_857_601, true],
  ['证据.zip', 1000, true],
])('for %s of %i bytes, the download has `isBigFile` set to %s', async (fileName, fileSize, isBigFile) => {
  serveFileAt(`https://a.example/${fileName}`)
  await openMessageFile(messageOf({ fileName, fileSize }))
  expect(download()).toHaveBeenCalledWith(expect.anything(), expect.objectContaining({ isBigFile, msgID: 'm1' }))
})

test('a picture opens only once after a double tap, and not after its chat was left', async () => {
  serveFileAt('https://a.example/照片.jpg')
  const previousRouteCount = navigator.routes.length
  // Both calls start before either has found the URL, like two quick taps.
  await Promise.all([openMessageFile(messageOf()), openMessageFile(messageOf())])
  expect(navigator.routes).toHaveLength(previousRouteCount + 1)
  pop()
  // Started before the other page is pushed but awaited after it, so the URL arrives when the chat
  // is no longer on top.
  const opening = openMessageFile(messageOf())
  void pushNamed('/searchCustomers', { preventDuplicates: false })
  await opening
  expect(navigator.topPage).toBe(navigator.routes.at(-1))
})

test('a file that is already on the phone opens without a download', async () => {
  const open = vi.spyOn(reader, 'open').mockResolvedValue()
  const [ownPath, fetchedPath, picturePath] = ['/temp/own.pdf', '/temp/chat-1/合同.pdf', '/temp/chat-2/照片.jpg']
  // The files have to exist, since a path in the message counts only if something lies there.
  for (const path of [ownPath, fetchedPath, picturePath]) await files.write(path, '合同')
  // `path` stands for a file sent from this phone, `localUrl` for one fetched earlier.
  await openMessageFile(messageOf({ path: ownPath }))
  await openMessageFile(messageOf({ localUrl: fetchedPath }))
  expect(open.mock.calls).toEqual([
    [ownPath, '合同.pdf'],
    [fetchedPath, '合同.pdf'],
  ])
  // A picture on the phone is shown in the app's preview, without a download as well.
  await openMessageFile(messageOf({ fileName: '照片.jpg', localUrl: picturePath }))
  await expect.element(page.getByRole('dialog', { name: '预览' })).toBeVisible()
  expect(download()).not.toHaveBeenCalled()
})
