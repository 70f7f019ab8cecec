import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { openChatPage } from '../../../../test/chat'
import { endLogin } from '../../../core/account/loginSignal'
import { SendBigFile } from '../../../core/events'
import { toasts } from '../../../core/pages/toast'
import { chat, newGroupConversation, newSingleConversation } from '../../../platform/chat'
import { files } from '../../../platform/files'
import { type Picked, pickers } from '../../../platform/pickers'
import { wait } from '../../../platform/wait'
import { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { sendFileMessage, sendFilesInOrder, sendImageMessage, sendVideoMessage } from './mediaMessages'
import { sendFromGallery } from './pickMedia'

afterEach(() => vi.restoreAllMocks())

const bigFileBytes = 104_857_600
const single = newSingleConversation('c5001')
const group = newGroupConversation('g2001')
const path = '/temp/1/录像.mp4'

/** `outcome`: the chat service gets the file, the app uploads the file itself, or the user sees why it can't be sent. */
test.each([
  { kind: 'video', to: group, size: bigFileBytes - 1, outcome: 'chat' },
  { kind: 'video', to: group, size: bigFileBytes, outcome: 'app' },
  { kind: 'video', to: single, size: bigFileBytes, outcome: 'refused' },
  { kind: 'file', to: group, size: bigFileBytes - 1, outcome: 'chat' },
  { kind: 'file', to: group, size: bigFileBytes, outcome: 'app' },
  { kind: 'file', to: single, size: 2 * bigFileBytes, outcome: 'chat' },
  { kind: 'file', to: single, size: 0, outcome: 'empty' },
])('sending a $kind of $size bytes to $to.conversationID has the outcome "$outcome"', async ({ kind, to, size, outcome }) => {
  vi.spyOn(files, 'size').mockResolvedValue(size)
  vi.spyOn(pickers, 'videoThumbnail').mockResolvedValue(`${path}.jpeg`)
  const model = new KitChatSeparateViewModel(to)
  const sendCreated = vi.spyOn(model, 'sendCreated').mockResolvedValue(true)
  const bigFiles: unknown[] = []
  const stopListening = SendBigFile.on((file) => bigFiles.push(file))
  toasts.queue = []
  await (kind === 'video' ? sendVideoMessage(model, { path, size, seconds: 3.6 }) : sendFileMessage(model, path))
  stopListening()
  expect(sendCreated).toHaveBeenCalledTimes(outcome === 'chat' ? 1 : 0)
  expect(bigFiles).toEqual(outcome === 'app' ? [{ filePath: path, groupID: 'g2001' }] : [])
  const toastTexts = { refused: ['发送失败,视频不能大于100MB'], empty: ['不能发送空文件'] }[outcome] ?? []
  expect(toasts.queue.map(({ text }) => text)).toEqual(toastTexts)
})

test.each([
  { name: 'a.png', size: 20 * 1024 ** 2, isConverted: false },
  { name: 'a.JPG', size: 20 * 1024 ** 2 + 1, isConverted: true },
  { name: 'a.heic', size: 1000, isConverted: true },
])('whether $name of $size bytes is converted to a JPEG: $isConverted', async ({ name, size, isConverted }) => {
  vi.spyOn(files, 'size').mockResolvedValue(size)
  const compress = vi.spyOn(pickers, 'compressToJpeg').mockImplementation(async (_path, target) => target)
  const create = vi.spyOn(chat, 'createImage').mockResolvedValue({ code: 1, desc: '', data: null })
  const model = new KitChatSeparateViewModel(single)
  await sendImageMessage(model, `/temp/${name}`)
  expect(compress).toHaveBeenCalledTimes(isConverted ? 1 : 0)
  expect(create.mock.calls[0]![0]).toMatch(isConverted ? /\.jpeg$/ : /a\.png$/)

  // A picture that this phone can't read is sent as it is.
  compress.mockResolvedValue(null)
  await sendImageMessage(model, `/temp/${name}`)
  expect(create).toHaveBeenLastCalledWith(`/temp/${name}`)
})

test('a picture is not sent if the login ends while it is being converted', async () => {
  const { promise, resolve: finishConversion } = Promise.withResolvers<string>()
  vi.spyOn(files, 'size').mockResolvedValue(1000)
  const compress = vi.spyOn(pickers, 'compressToJpeg').mockReturnValue(promise)
  const create = vi.spyOn(chat, 'createImage')
  void sendImageMessage(new KitChatSeparateViewModel(single), '/temp/a.heic')
  await expect.poll(() => compress).toHaveBeenCalled()
  endLogin()
  finishConversion('/temp/a.jpeg')
  await wait(10)
  expect(create).not.toHaveBeenCalled()
})

test('if a video can’t be read after the login has ended, the next user sees no toast, and does not send the other videos', async () => {
  const { promise, reject: fail } = Promise.withResolvers<string>()
  const createThumbnail = vi.spyOn(pickers, 'videoThumbnail').mockReturnValue(promise)
  const onBigFile = vi.fn()
  onTestFinished(SendBigFile.on(onBigFile))
  toasts.queue = []
  const videos = [1000, bigFileBytes].map((size) => ({ path, size }))
  void sendFilesInOrder(new KitChatSeparateViewModel(group), videos, sendVideoMessage)
  await expect.poll(() => createThumbnail).toHaveBeenCalled()
  endLogin()
  fail(new Error())
  await wait(10)
  expect(toasts.queue).toEqual([])
  expect(onBigFile).not.toHaveBeenCalled()
})

test('if the login ends while a file is being prepared, the next files are neither read nor sent', async () => {
  const { promise, resolve: finishCreation } = Promise.withResolvers<Awaited<ReturnType<typeof chat.createFile>>>()
  const createFile = vi.spyOn(chat, 'createFile').mockReturnValue(promise)
  const getSize = vi.spyOn(files, 'size').mockResolvedValueOnce(1000).mockRejectedValue(new Error('deleted'))
  toasts.queue = []
  void sendFilesInOrder(new KitChatSeparateViewModel(group), ['/temp/a.pdf', '/temp/b.pdf'], sendFileMessage)
  await expect.poll(() => createFile).toHaveBeenCalled()
  endLogin()
  finishCreation({ code: 1, desc: '', data: null })
  await wait(10)
  expect(getSize).toHaveBeenCalledOnce()
  expect(toasts.queue).toEqual([])
})

test('a big video that is still being read when the login ends is not sent by the next user', async () => {
  const { promise, resolve: finishReading } = Promise.withResolvers<Picked[]>()
  const gallery = vi.spyOn(pickers, 'gallery').mockReturnValue(promise)
  const onBigFile = vi.fn()
  onTestFinished(SendBigFile.on(onBigFile))
  void sendFromGallery(new KitChatSeparateViewModel(group))
  await expect.poll(() => gallery).toHaveBeenCalled()
  endLogin()
  finishReading([{ kind: 'video', path, size: bigFileBytes } as Picked])
  await wait(10)
  expect(onBigFile).not.toHaveBeenCalled()
})

test('chosen photos are not sent if another chat account takes over the open chat meanwhile', async () => {
  const { promise: fileSize, resolve: finishReading } = Promise.withResolvers<number>()
  vi.spyOn(pickers, 'gallery').mockResolvedValue(['一.png', '二.png'].map((path) => ({ kind: 'image', path }) as Picked))
  const getSize = vi.spyOn(files, 'size').mockReturnValue(fileSize)
  vi.spyOn(chat, 'createImage').mockImplementation(chat.createText)
  const send = vi.spyOn(chat, 'sendMessage')
  const { world } = await openChatPage('/plainChat', () => ({ userID: 'c5003' }))
  await button('更多').click()
  await button('照片').click()
  await expect.poll(() => getSize).toHaveBeenCalled()
  const previousField = page.getByRole('textbox', { name: '消息' }).element()
  await chat.login('u1005', world.chat.signatureFor('u1005'))
  await expect.poll(() => previousField.isConnected).toBe(false) // the chat has opened again
  finishReading(1)
  await expect.poll(shownToasts).toEqual(['聊天账号已切换，消息未发送'])
  expect(getSize).toHaveBeenCalledOnce()
  expect(send).not.toHaveBeenCalled()
})
