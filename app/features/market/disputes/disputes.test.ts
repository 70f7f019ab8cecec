import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, openApp, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator, pop } from '../../../core/pages/navigator'
import { files } from '../../../platform/files'
import { http } from '../../../platform/http'
import { permissions } from '../../../platform/permissions'
import { pickers } from '../../../platform/pickers'

beforeEach(() => void vi.spyOn(permissions, 'request').mockResolvedValue('granted'))

async function addPhotos(...names: string[]) {
  const picked = names.map((name) => ({ path: `/temp/${name}`, name, size: 1, mime: '', kind: 'image' as const }))
  for (const { path, name } of picked) await files.write(path, name)
  vi.spyOn(pickers, 'imageGrid').mockResolvedValue(picked)
  await button('添加照片').click()
}

/** Opens one of the user's orders in this state, and taps one of its buttons. */
async function openOrderAndTap(state: string, action: string) {
  await openApp('/applyForList', { user: '苏文清' })
  await page.getByRole('tab', { name: state }).click()
  await page.getByRole('tabpanel', { name: state }).getByRole('button').first().click()
  await button(action).click()
}

/** Returns the parts of the sent form: texts, or names and contents of files. */
async function readSentForm(path: string, send: () => Promise<void>) {
  const httpSend = vi.spyOn(http, 'send')
  await send()
  await expect.poll(() => navigator.topPage?.name).toBe('/billOrderDetail')
  const form = httpSend.mock.calls.find(([{ url }]) => url.endsWith(path))![0].body as FormData
  return Promise.all([...form].map(async ([name, part]) => [name, typeof part === 'string' ? part : `${part.name}: ${await part.text()}`]))
}

test('requests a refund with a reason, an explanation and up to eight photos', async () => {
  await openOrderAndTap('进行中', '申请退款')
  const { args: id } = navigator.topPage!
  await button('提交申请').click()
  await expect.poll(shownToasts).toEqual(['请填写退款理由'])
  await addPhotos('0', '1', '2', '3', '4', '5', '6')
  await addPhotos('7', '8', '9')
  await expect.poll(() => button('删除').elements()).toHaveLength(8)
  for (let time = 0; time < 6; time++) await button('删除').first().click()
  await page.getByRole('textbox').fill('联系不上')
  await button('更换律师').click()
  await button('未完成订单').click()
  answerInstead({ path: '/appapi/lawMarketOrder/refund', status: 502, times: 1 })
  await button('提交申请').click()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  expect(await readSentForm('/appapi/lawMarketOrder/refund', () => button('提交申请').click())).toEqual([
    ['id', String(id)],
    ['instructions', '未完成订单'],
    ['reason', '联系不上'],
    ['evidenceFiles', 'complainImage_0.png: 6'],
    ['evidenceFiles', 'complainImage_1.png: 7'],
  ])
  await expect.element(page.getByText('退款申请审核中')).toBeVisible()
  await expect.element(button('申请退款')).not.toBeInTheDocument()
  await button('确认完成').click()
  await expect.element(page.getByText(/^您的退款申请还在审核中/)).toBeVisible()
})

test('a complaint contains its reasons in the order of the taps', async () => {
  await openOrderAndTap('已完成', '投诉')
  const { args: id } = navigator.topPage!
  for (const reason of ['服务态度差', '私下加价', '资料造假', '服务态度差', '服务态度差', '资料造假']) await button(reason).click()
  await page.getByRole('textbox').fill('临时加价')
  expect(await readSentForm('/appapi/lawMarketFeedback/add', () => button('提交申请').click())).toEqual([
    ['isAnonymity', ''],
    ['lawMarketOrderId', String(id)],
    ['feedbackTypes', '3'],
    ['feedbackTypes', '1'],
    ['content', '临时加价'],
  ])
})

test('a restored draft leaves out photos whose files were deleted, but keeps those that the user adds meanwhile', async () => {
  await openOrderAndTap('进行中', '申请退款')
  await addPhotos('0', '1')
  pop()
  await files.delete('/temp/0')
  const { promise, resolve } = Promise.withResolvers<boolean>()
  vi.spyOn(files, 'exists').mockReturnValueOnce(promise)
  await button('申请退款').click()
  await addPhotos('2')
  resolve(false)
  await expect.poll(() => button('删除').elements()).toHaveLength(2)
})
