import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, sentTo, shownToasts } from '../../../../test/app'
import { groupChat, openChatPage, singleChat } from '../../../../test/chat'
import { returnToLogin } from '../../../core/account/returnToLogin'
import { StorageManager } from '../../../core/account/StorageManager'
import { SendBigFile } from '../../../core/events'
import { pushNamed } from '../../../core/pages/navigator'
import { chat } from '../../../platform/chat'
import { files } from '../../../platform/files'
import { reader } from '../../../platform/reader'
import { bigFileUploads, UploadQueue } from './bigFileUploads'

const createArguments = (groupId: string) => ({ selectedConversation: groupChat(groupId) })
const postPath = '/appapi/groupMsg/send'

async function openGroup(...names: string[]) {
  const { world, self } = await openChatPage('/chat', () => createArguments('g3001'))
  await expect.element(page.getByRole('textbox')).toBeVisible()
  for (const name of names) await files.write(`/temp/${name}`, new Uint8Array(1000))
  return { world, self }
}

test('big files are uploaded once each, one after the other, to the group they were chosen in', async () => {
  await openGroup('一.mp4', '二.zip')
  void pushNamed('/chat', { args: createArguments('g2003'), preventDuplicates: false })
  await expect.poll(() => page.getByRole('textbox').elements()).toHaveLength(1)
  for (const name of ['一.mp4', '二.zip']) SendBigFile.fire({ filePath: `/temp/${name}`, groupID: 'g3001' })
  await expect.poll(() => sentTo(postPath)).toHaveLength(2)
  expect(sentTo(postPath)).toMatchObject([
    { groupId: 'g3001', fileName: '一.mp4' },
    { groupId: 'g3001', fileName: '二.zip' },
  ])
})

test('shows the upload progress, and a retry does not upload a stored file again', async () => {
  const { world, self } = await openGroup('录像.mp4')
  const uploads = page.getByRole('list', { name: '正在发送的大文件' })
  const { promise: uploadResult, reject: fail } = Promise.withResolvers<void>()
  const upload = vi.spyOn(reader, 'uploadBigFile').mockImplementationOnce((_order, onProgress) => {
    onProgress?.(42)
    return uploadResult
  })
  SendBigFile.fire({ filePath: '/temp/录像.mp4', groupID: 'g3001' })
  await expect.element(uploads.getByText('上传中 42%')).toBeVisible()
  fail()
  await expect.element(uploads.getByText('发送失败')).toBeVisible()

  answerInstead({ path: postPath, status: 500, times: 1 })
  await uploads.getByRole('button', { name: '重试' }).click()
  await expect.poll(() => sentTo(postPath)).toHaveLength(1)
  await expect.element(uploads.getByText('发送失败')).toBeVisible()
  await uploads.getByRole('button', { name: '重试' }).click()
  await expect.element(uploads).not.toBeInTheDocument()
  expect(upload).toHaveBeenCalledTimes(2)
  expect(world.chat.search(self, '录像.mp4')).toMatchObject([{ conversationID: 'group_g3001', messages: [{}] }])
})

test('a file whose final response is lost is looked up in the group', async () => {
  await openGroup('录音.zip')
  answerInstead({ path: postPath, isLost: true, times: 1 })
  SendBigFile.fire({ filePath: '/temp/录音.zip', groupID: 'g3001' })
  await expect.poll(shownToasts).toEqual(['大文件正在上传发送中，请勿关掉QuilloryAPP', '大文件发送成功，请到群内查看'])
})

test('an upload counts as done once its message arrives in the group, even after a failure', async () => {
  const { world, self } = await openGroup('证据.zip')
  answerInstead({ path: postPath, status: 500, times: 1 })
  vi.spyOn(reader, 'uploadBigFile').mockImplementationOnce(async (_order, onProgress) => {
    onProgress?.(100)
  })
  SendBigFile.fire({ filePath: '/temp/证据.zip', groupID: 'g3001' })
  const failureText = page.getByRole('list', { name: '正在发送的大文件' }).getByText('发送失败')
  await expect.element(failureText).toBeVisible()
  const fileElem = { fileName: '证据.zip', fileSize: 1000, UUID: 'x', url: '', path: '', localUrl: '' }
  world.chat.post({ from: self, groupID: 'g3001' }, { elemType: 6, fileElem })
  await expect.element(failureText).not.toBeInTheDocument()
})

test('a big file to a person shows its upload progress', async () => {
  const selectedConversation = singleChat('c5003')
  await openChatPage('/chat', ({ chat }, self) => {
    chat.postText({ from: 'c5003', userID: self }, '请发录像')
    return { selectedConversation }
  })
  await expect.element(page.getByText('请发录像')).toBeVisible()
  await files.write('/temp/录像.zip', new Uint8Array(1000))
  const { id, messageInfo } = (await chat.createFile('/temp/录像.zip', '录像.zip')).data!
  const message = { ...messageInfo, msgID: id, userID: 'c5003' }
  message.fileElem!.fileSize = 200 * 1024 ** 2
  chat.events.messages.fire('outgoing', message, 0)
  await expect.element(page.getByText('上传中 0%')).toBeVisible()
  chat.events.messages.fire('sendProgress', message, 42)
  await expect.element(page.getByText('上传中 42%')).toBeVisible()
})

test('the end of the login interrupts all uploads silently, and the same user can retry them', async () => {
  await openGroup('一.mp4', '二.zip')
  const user = StorageManager.userLoginEntity
  vi.spyOn(reader, 'uploadBigFile').mockImplementationOnce(
    (_order, _onProgress, signal) => new Promise((_, reject) => signal!.addEventListener('abort', reject)),
  )
  for (const name of ['一.mp4', '二.zip']) SendBigFile.fire({ filePath: `/temp/${name}`, groupID: 'g3001' })
  await expect.poll(() => reader.uploadBigFile).toHaveBeenCalled()
  returnToLogin()
  const states = () => bigFileUploads.list.map(({ state }) => state)
  await expect.poll(states).toEqual(['failed', 'failed'])
  expect(shownToasts()).toEqual(['大文件正在上传发送中，请勿关掉QuilloryAPP'])

  await StorageManager.setUserDetails(user)
  for (const upload of bigFileUploads.list) bigFileUploads.retry(upload)
  await expect.poll(states).toEqual([])
  expect(sentTo(postPath)).toHaveLength(2)
})

test('an upload that was interrupted by closing the app can be retried, and is not posted twice', async () => {
  const { world, self } = await openGroup('证据.zip')
  vi.spyOn(reader, 'uploadBigFile').mockReturnValueOnce(new Promise(() => {}))
  SendBigFile.fire({ filePath: '/temp/证据.zip', groupID: 'g3001' })
  await expect.element(page.getByText('上传中 0%')).toBeVisible()
  const reopenedQueue = new UploadQueue() // as after a restart of the app
  const listUploads = () => reopenedQueue.list.map(({ fileName, groupID, state }) => [fileName, groupID, state])
  await expect.poll(listUploads).toEqual([['证据.zip', 'g3001', 'failed']])

  const fileElem = { fileName: '证据.zip', fileSize: 1000, UUID: 'x', url: '', path: '', localUrl: '' }
  world.chat.post({ from: self, groupID: 'g3001' }, { elemType: 6, fileElem })
  reopenedQueue.retry(reopenedQueue.list[0]!)
  await expect.poll(listUploads).toEqual([])
  expect(sentTo(postPath)).toEqual([])
})
