import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { Files } from '../../../../stand-in/chat/Files'
import { photo } from '../../../../stand-in/chat/seed/media'
import { answerInstead, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { groupChat, openChatPage } from '../../../../test/chat'
import { ConversationType, chat } from '../../../platform/chat'
import { saveEvidence } from './saveEvidence'

const groupID = 'g2003'
const group = groupChat(groupID)
const path = '/appapi/evidence/base/addEvidence'

test('saves messages whose URL is known, and after a retry the others, in the same category', async () => {
  const { world, self } = await openChatPage('/searchCustomers', () => null)
  const address = { from: self, groupID }
  const picture = world.chat.post(address, photo(new Files(undefined), ['收据']))
  const card = world.chat.postCustom(address, { businessID: 'PayElem' })
  const textMessage = world.chat.postText(address, '货款已付')
  const requestUrl = vi.spyOn(chat, 'getMessageOnlineUrl').mockResolvedValueOnce({ code: 6014, desc: '', data: null } as never)

  const outcome = saveEvidence([picture, card, textMessage], group)
  const dialog = page.getByRole('dialog', { name: '新增证据类别' })
  await expect.element(dialog.getByText('另有1条消息')).toBeVisible()
  await dialog.getByRole('button', { name: '保存' }).click()
  expect(shownToasts().at(-1)).toBe('请输入证据类别')

  await dialog.getByPlaceholder('请输入').fill('付款证据')
  await dialog.getByRole('button', { name: '保存' }).click()
  await expect.element(dialog.getByText('货款已付')).not.toBeInTheDocument()
  await dialog.getByRole('button', { name: '重试' }).click()
  await expect.element(dialog.getByText('获取失败')).not.toBeInTheDocument()
  expect(requestUrl).toHaveBeenCalledTimes(2)
  await dialog.getByRole('button', { name: '保存' }).click()
  expect(await outcome).toBe(true)

  const [firstRequest, secondRequest] = sentTo(path)
  const commonFields = { msgSender: self, evidenceSnapshot: '' }
  expect(firstRequest).toEqual({
    chatGroupId: groupID,
    categoryId: null,
    categoryName: '付款证据',
    evidences: [
      {
        ...commonFields,
        evidenceType: 1,
        evidenceContent: '货款已付',
        evidenceFileName: '文字',
        msgSendTime: textMessage.timestamp,
        msgId: textMessage.msgID,
      },
    ],
  })
  const evidenceContent = picture.imageElem!.imageList[0]!.url
  expect(secondRequest).toMatchObject({
    categoryId: expect.any(Number),
    evidences: [{ ...commonFields, evidenceType: 2, evidenceContent, evidenceFileName: '图片', msgId: picture.msgID }],
  })
})

test('a picked category is sent with its id, and deleting part of its name clears the field', async () => {
  const { world, self } = await openChatPage('/searchCustomers', () => null)
  const firstGroupID = world.people.groups[0]!.groupId
  const textMessage = world.chat.postText({ from: self, groupID: 'g2003' }, '货款已付')
  const outcome = saveEvidence([textMessage], { ...group, groupID: firstGroupID })
  const field = page.getByPlaceholder('请输入', { exact: true })
  const pick = async () => {
    await button('选择证据类别').click()
    await button('确认').click()
    await expect.element(field).not.toHaveValue('')
  }
  await pick()
  const name = (field.element() as HTMLInputElement).value
  await field.fill(name.slice(0, -1))
  await expect.element(field).toHaveValue('')
  await pick()
  await button('保存').click()
  expect(await outcome).toBe(true)
  expect(sentTo(path)).toMatchObject([{ categoryId: expect.any(Number), categoryName: name }])
})

test('saving succeeds if only the response is lost, and can be repeated if it has failed', async () => {
  const { world, self } = await openChatPage('/searchCustomers', () => null)
  const textMessage = world.chat.postText({ from: self, groupID }, '货款已付')
  answerInstead({ path, isLost: true, times: 1 })
  answerInstead({ path, status: 502, body: '', times: 1 })
  const outcome = saveEvidence([textMessage], group)
  await page.getByPlaceholder('请输入', { exact: true }).fill('付款证据')
  await button('保存').click()
  await expect.poll(shownToasts).toEqual(['服务器异常，请稍后重试'])
  await button('保存').click()
  expect(await outcome).toBe(true)
  expect(shownToasts().at(-1)).toBe('操作成功')
})

test.each([
  ['陈雨晴', group, '暂未开启此功能'],
  ['林建国', { ...group, type: ConversationType.single }, '单聊没有此功能'],
])('%s sees why no evidence can be saved', async (user, conversation, reason) => {
  await openChatPage('/searchCustomers', () => null, user)
  expect(await saveEvidence([], conversation)).toBe(false)
  expect(shownToasts().at(-1)).toBe(reason)
})
