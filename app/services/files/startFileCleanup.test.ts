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
const downloads = '/sdcard/download'
const [seen, kept, attached, unsent] = ['/temp/判决书.pdf', `${downloads}/卷宗.zip`, '/temp/1/借条 "原件".jpg', '/temp/chat-2/合同.pdf']

test('viewed files are deleted after a while or when the login is lost, and all files when the account ends', async () => {
  await emptyDisk()
  await openChatPage('/searchCustomers', ({ chat }, self) => chat.block(customer, self, true))
  startFileCleanup()
  await BigFiles.placeFor('https://files.example/1', downloads, '卷宗.zip')
  for (const path of [seen, kept, attached, unsent]) await files.write(path, '甲方')
  void accountStore.set('draft report', JSON.stringify({ files: [{ path: attached }] }))
  const { data: created } = await chat.createFile(unsent, '合同.pdf')
  await chat.sendMessage(sendOptions(created!.id, { receiver: customer })) // refused, because the customer has blocked the user
  const left = async () => {
    const isThere = await Promise.all([seen, kept, attached, unsent].map(files.exists))
    return [seen, kept, attached, unsent].filter((_, index) => isThere[index])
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
  expect(await left()).toEqual([seen, kept, attached, unsent])
  await deleteUnneededTempFiles(Date.now() + 1000)
  expect(await left()).toEqual([kept, attached, unsent])
  await files.write(seen, '甲方')

  void accountStore.set('places', JSON.stringify({ pages: [{ name: '/selectChat', args: [{ path: seen }] }] }))
  returnToLogin()
  await expect.poll(left).toEqual([attached, unsent])
  completeSignOut()
  await expect.poll(left).toEqual([])
})
