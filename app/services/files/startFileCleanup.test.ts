import { expect, test, vi } from 'vitest'
import { sendOptions } from '../../../stand-in/chat/testClients'
import { openChatPage } from '../../../test/chat'
import { emptyDisk } from '../../../test/emptyDisk'
import { accountStore } from '../../core/account/accountStore'
import { completeSignOut, returnToLogin } from '../../core/account/returnToLogin'
import { chat } from '../../platform/chat'
import { phoneStore } from '../../platform/chat/phone/PhoneStore'
import { files } from '../../platform/files'
import { store } from '../../platform/store'
import { BigFiles } from './BigFiles'
import { deleteUnneededTempFiles, startFileCleanup } from './startFileCleanup'

const customer = 'c5003'
const downloadFolder = '/sdcard/download'
const [viewedPath, keptPath, attachedPath, unsentPath] = [
  '/temp/判决书.pdf',
  `${downloadFolder}/卷宗.zip`,
  '/temp/1/借条 "原件".jpg',
  '/temp/chat-2/合同.pdf',
]

test('viewed files are deleted after a while or when the login is lost, and all files when the user signs out', async () => {
  await emptyDisk()
  await openChatPage('/searchCustomers', ({ chat }, self) => chat.block(customer, self, true))
  startFileCleanup()
  await BigFiles.reservePath('https://files.example/1', downloadFolder, '卷宗.zip')
  for (const path of [viewedPath, keptPath, attachedPath, unsentPath]) await files.write(path, '甲方')
  void accountStore.set('draft report', JSON.stringify({ files: [{ path: attachedPath }] }))
  const { data: createdMessage } = await chat.createFile(unsentPath, '合同.pdf')
  await chat.sendMessage(sendOptions(createdMessage!.id, { receiver: customer })) // refused, because the customer has blocked the user
  const listRemainingPaths = async () => {
    const existence = await Promise.all([viewedPath, keptPath, attachedPath, unsentPath].map(files.exists))
    return [viewedPath, keptPath, attachedPath, unsentPath].filter((_, index) => existence[index])
  }

  const readFailures = [
    () => vi.spyOn(store, 'isRead').mockReturnValue(false),
    () => vi.spyOn(phoneStore, 'open').mockRejectedValue(new Error()),
  ]
  for (const simulate of readFailures) {
    const mock = simulate()
    await expect(deleteUnneededTempFiles(Date.now() + 1000)).rejects.toThrow()
    mock.mockRestore()
  }
  expect(await listRemainingPaths()).toEqual([viewedPath, keptPath, attachedPath, unsentPath])
  await deleteUnneededTempFiles(Date.now() + 1000)
  expect(await listRemainingPaths()).toEqual([keptPath, attachedPath, unsentPath])
  await files.write(viewedPath, '甲方')

  void accountStore.set('places', JSON.stringify({ pages: [{ name: '/selectChat', args: [{ path: viewedPath }] }] }))
  returnToLogin()
  await expect.poll(listRemainingPaths).toEqual([attachedPath, unsentPath])
  completeSignOut()
  await expect.poll(listRemainingPaths).toEqual([])
})
