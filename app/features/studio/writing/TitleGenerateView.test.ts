import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, refuseOnce, requests, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator, pop, pushNamed } from '../../../core/pages/navigator'
import { domains } from '../../../core/requests/domains'
import { clipboard } from '../../../platform/clipboard'
import { wait } from '../../../platform/wait'

const path = '/appapi/humanChatModel/aiText'
const topicField = page.getByLabelText('视频主题')

test('streams a text based on the user’s answers to the assistant’s questions, and passes the text on to a new video', async () => {
  await openApp('/titleGenerate', { args: 1 })
  await button('5点生成创作').click()
  expect([shownToasts(), sentTo(path)]).toEqual([['请输入视频主题'], []])
  await expect.element(topicField).toBeInvalid()

  await topicField.fill('借条')
  await page.getByLabelText('视频时长').click()
  await button('确认').click()
  await page.getByRole('radio', { name: '幽默风趣' }).click()
  await page.getByRole('checkbox', { name: '企业老板' }).click()
  await page.getByRole('checkbox', { name: '创业者' }).click()
  await button('5点生成创作').dblClick()
  await expect.element(page.getByText('正在生成您的问题...')).toBeVisible()
  await expect.poll(() => sentTo(path)).toHaveLength(1)
  const [sentParams] = sentTo(path)
  expect(JSON.parse(sentParams.text)).toEqual({ topic: '借条', points: '', length: '30秒', tone: '幽默风趣', audience: '企业老板,创业者,' })
  expect(requests.find((request) => request.path === path)!.headers.get('appCode')).toBe('sale.app')

  await expect.element(page.getByText(/有法律问题，随时问我。$/)).toBeVisible()
  await expect.element(page.getByText('正在生成您的问题...')).not.toBeInTheDocument()
  await button('立即创作').click()
  const { desc } = navigator.routes.at(-1)!.args as { desc: string }
  expect(desc).toMatch(/^先问您一个问题.+「借条」。\n\n第一/)
  expect(sentTo(path)).toHaveLength(1)
})

test('keeps the answers when the page closes, until the user has copied the text that was written from them', async () => {
  const reopen = () => {
    pop()
    void pushNamed('/titleGenerate', { args: 2 })
  }
  const contentField = page.getByLabelText('视频内容')
  vi.spyOn(clipboard, 'writeText').mockRejectedValueOnce(new DOMException('', 'NotAllowedError')).mockResolvedValue()
  await openApp('/digitalHumanIndex')
  void pushNamed('/titleGenerate', { args: 2 })
  await contentField.fill('签合同')
  reopen()
  await expect.element(contentField).toHaveValue('签合同')
  await button('免费创作').click()
  await button('复制').click()
  await expect.poll(shownToasts).toEqual(['复制失败'])
  reopen()
  await expect.element(contentField).toHaveValue('签合同')
  await button('免费创作').click()
  await button('复制').click()
  await expect.poll(shownToasts).toContain('复制成功')
  reopen()
  await expect.element(contentField).toHaveValue('')
})

test('discards the answers if the assistant’s questions have changed', async () => {
  const question = { field: 'topic', name: '视频主题', options: [{ label: '借条', value: '借条' }] }
  const respondWithQuestion = (formType: string) =>
    answerInstead({ path: '/appapi/humanChatModel/details//7', body: envelope({ id: 7, formList: [{ ...question, formType }] }) })
  await openApp('/digitalHumanIndex')
  respondWithQuestion('1')
  void pushNamed('/titleGenerate', { args: 7 })
  await topicField.fill('合同')
  pop()
  respondWithQuestion('5')
  void pushNamed('/titleGenerate', { args: 7 })
  await page.getByRole('checkbox', { name: '借条' }).click()
  await expect.element(page.getByRole('checkbox', { name: '借条' })).toBeChecked()
})

test('after a failure, the next request goes to another domain, and an earlier text is not mixed in', async () => {
  const world = await openApp('/titleGenerate', { args: 1 })
  const spareHost = 'spare.quillory.test'
  world.origins[1] = `https://${spareHost}`
  await domains.refresh()
  await topicField.fill('合同')
  answerInstead({ path, status: 500, body: '', times: 1 })
  await button('5点生成创作').click()
  await expect.poll(shownToasts).toEqual(['获取失败'])
  await expect.element(page.getByText('正在生成您的问题...')).not.toBeInTheDocument()
  await expect.poll(() => domains.baseUrl).toBe(world.origins[1])

  await button('重新生成').click()
  const respond = answerLater({ path, times: 1 })
  await button('5点生成创作').click()
  await button('返回修改').click()
  await topicField.fill('欠条')
  await button('5点生成创作').click()
  await respond()
  await expect.element(page.getByText(/「欠条」/)).toBeVisible()
  await wait(300)
  expect(page.getByText(/「合同」/).query()).toBeNull()
  expect(shownToasts()).toEqual(['获取失败'])
  expect(requests.filter((request) => request.path === path).map(({ host }) => host)).toEqual([location.host, spareHost, spareHost])
})

test('shows a short text at once, and returns to the form on failure', async () => {
  await openApp('/titleGenerate', { args: 2 })
  await page.getByLabelText('视频内容').fill('签合同')
  refuseOnce('/appapi/humanChatModel/cozeText', '点数不足，请先充值')
  await button('免费创作').click()
  await button('免费创作').click()
  await expect.element(page.getByText('签合同，90%的人都忽略了这一点')).toBeVisible()
  expect(sentTo('/appapi/humanChatModel/cozeText')).toEqual([
    { chatModelId: 2, text: '签合同' },
    { chatModelId: 2, text: '签合同' },
  ])
})
