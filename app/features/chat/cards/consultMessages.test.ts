import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { button } from '../../../../test/button'
import { groupChat, openChatPage } from '../../../../test/chat'
import { ElemType } from '../../../platform/chat'

test('a consultation shows the client’s pictures, hides control messages, and has no payment cards', async () => {
  await openChatPage('/consultGroupChat', ({ chat }, self) => {
    chat.createGroup({ groupID: 'consult', groupName: '咨询', faceUrl: '#t=1', memberIDs: ['u1005', self] })
    const postCustom = (data: string) =>
      chat.post({ from: 'u1005', groupID: 'consult' }, { elemType: ElemType.custom, customElem: { data } })
    postCustom('evaluateInfoNotify')
    postCustom('{"status":1,"businessID":"ConsultImgElem","imgUrls":["/a.png"]}')
    postCustom('{"businessID":"ConsultImgElem","imgUrls":[]}')
    postCustom('{"businessID":"PayElem","money":"5"}')
    postCustom('{"businessID":"ConsultImgElem","imgUrls":["/a.png",null]}')
    return { selectedConversation: groupChat('consult', { faceUrl: '#t=1' }) }
  })
  await expect.element(page.getByText('咨询图片')).toBeVisible()
  await expect.element(page.getByText('[自定义消息]')).toBeVisible()
  await expect.poll(() => button('何晓敏').elements()).toHaveLength(2)
  await button('第2张').click()
  await expect.element(page.getByRole('dialog', { name: '预览' }).getByText('2/2')).toBeVisible()
})
