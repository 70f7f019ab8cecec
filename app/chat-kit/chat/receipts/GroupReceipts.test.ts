import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { sendOptions } from '../../../../stand-in/chat/testClients'
import { button } from '../../../../test/button'
import { openChatPage } from '../../../../test/chat'
import { pop, pushNamed } from '../../../core/pages/navigator'
import { ChatCode, chat, createChatClient, ElemType, failure } from '../../../platform/chat'
import { wait } from '../../../platform/wait'

test('the read receipt of a group message is sent once the message is visible, and retried after reconnecting', async () => {
  const { world } = await openChatPage('/plainChat', ({ chat }, self) => {
    chat.createGroup({ groupID: 'g9', groupName: '咨询群', faceUrl: '', memberIDs: ['c5001', self, 'c5003', 'u1002'] })
    chat.postText({ from: 'c5001', groupID: 'g9' }, '第一条')
    return { groupID: 'g9' }
  })
  await expect.element(page.getByText('第一条')).toBeVisible()
  void pushNamed('/plainConversations')
  await wait(800)
  const otherClient = createChatClient(world.chat.connect)
  await otherClient.login('c5001', world.chat.signatureFor('c5001'))
  const { data } = await otherClient.createText('没人看见的话')
  await otherClient.sendMessage({
    id: data!.id,
    receiver: '',
    groupID: 'g9',
    priority: 'normal',
    onlineUserOnly: false,
    needReadReceipt: true,
  })
  await wait(1500)
  const getReadCount = async () => (await otherClient.getReadReceipts([data!.id])).data![0]!.readCount
  expect(await getReadCount()).toBe(0)
  const sendReceipts = vi.spyOn(chat, 'sendReadReceipts').mockResolvedValueOnce(failure(ChatCode.timeout, ''))
  pop()
  await expect.poll(() => sendReceipts).toHaveBeenCalledOnce()
  sendReceipts.mockRestore()
  expect(await getReadCount()).toBe(0)
  chat.events.session.fire('connected')
  await expect.poll(getReadCount).toBe(1)
  await otherClient.logout()
})

test('after reconnecting, the app loads how many members have read each message, if that has failed before', async () => {
  const getReceipts = vi.spyOn(chat, 'getReadReceipts').mockResolvedValueOnce(failure(ChatCode.timeout, ''))
  await openChatPage('/plainChat', ({ chat }, self) => {
    chat.createGroup({ groupID: 'g9', groupName: '咨询群', faceUrl: '', memberIDs: ['c5001', self] })
    const content = { elemType: ElemType.text, textElem: { text: '请看' } }
    const { msgID } = chat.as(self).deliver({ ...sendOptions('own', { groupID: 'g9', needReadReceipt: true }), content, mentions: [] })
    chat.as('c5001').sendReadReceipts([msgID])
    return { groupID: 'g9' }
  })
  await expect.poll(() => getReceipts).toHaveBeenCalledOnce()
  chat.events.session.fire('connected')
  await expect.element(button('1人已读')).toBeVisible()
})
