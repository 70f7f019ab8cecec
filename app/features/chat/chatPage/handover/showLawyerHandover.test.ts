import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, requests, sentTo, shownToasts } from '../../../../../test/app'
import { button } from '../../../../../test/button'
import { groupChat, openChatPage } from '../../../../../test/chat'
import { navigator, pop, pushNamed } from '../../../../core/pages/navigator'

const openGroup = () => openChatPage('/chat', () => ({ selectedConversation: groupChat('g3001') }))

test('hands over the case of the topmost chat, and keeps each group’s draft until it is sent', async () => {
  const path = '/appapi/lawyerHandover/submit'
  await openGroup()
  answerInstead({ path: '/appapi/chatGroup/groupInfo/g3006', body: envelope({ businessDivisionType: 1, canSendMsg: true }) })
  const content = page.getByPlaceholder(/事情发生在什么时候/)
  await button('律师对接').click()
  await content.fill('对方拖欠货款')
  pop()

  void pushNamed('/chat', { args: { selectedConversation: groupChat('g3006') }, preventDuplicates: false })
  await button('律师对接').click()
  await expect.element(content).toHaveValue('')
  await button('帮我打官司').click()
  await expect.poll(shownToasts).toContain('请选择案件类型')
  await page.getByPlaceholder('请选择案件类型').click()
  await button('确认').click()
  await content.fill('被竞争对手抄袭')
  await page.getByPlaceholder('请选择', { exact: true }).click()
  await page.getByText('浙江省').click()
  await page.getByText('杭州市').click()
  await page.getByPlaceholder('涉案/欠款金额（选填）').fill('50,000.5元')
  await expect.element(page.getByRole('group', { name: '是否接受其他地区律师' })).toHaveTextContent(/律师是否$/)

  answerInstead({ path, status: 500, times: 1 })
  await button('帮我打官司').click()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  await expect.element(content).toHaveValue('被竞争对手抄袭')
  await button('帮我打官司').click()
  await expect.element(content).not.toBeInTheDocument()
  expect(sentTo(path)[1]).toEqual({
    groupId: 'g3006',
    caseType: '1',
    subjectAmount: '50000.5',
    caseContent: '被竞争对手抄袭',
    provinceCode: expect.any(String),
    cityCode: expect.any(String),
    acceptLawyerOtherRegion: '1',
    lawyerFees: '',
  })

  await button('律师对接').click()
  await expect.element(content).toHaveValue('')
  pop()
  pop()
  await button('律师对接').click()
  await expect.element(content).toHaveValue('对方拖欠货款')
})

test('a picker does not open if its choices load after the user has left the form', async () => {
  const path = '/appapi/dict/type/list'
  await openGroup()
  answerInstead({ path, status: 400, times: 1 })
  await button('律师对接').click()
  await expect.poll(() => requests.filter((request) => request.path === path)).toHaveLength(1)
  const respond = answerLater({ path, body: envelope([{ dictLabel: '合同纠纷', dictValue: '1' }]) })
  await page.getByPlaceholder('请选择案件类型').click()
  pop()
  await respond()
  expect(navigator.routes.at(-1)?.name).toBe('/chat')
})
