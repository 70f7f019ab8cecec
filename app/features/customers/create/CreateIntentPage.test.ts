import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, sentTo, toldTexts } from '../../../../test/app'
import { pop, pushNamed } from '../../../core/navigator'
import { StorageManager } from '../../../core/StorageManager'

const path = '/appapi/agentClient/add'
const save = () => page.getByRole('button', { name: '保存' }).click()
const fill = (hint: string, text: string) => page.getByPlaceholder(hint, { exact: true }).fill(text)
async function choose(hint: string, place = 0) {
  await page.getByPlaceholder(hint).nth(place).click()
  await page.getByRole('button', { name: '确认' }).click()
}

test('asks for what is missing, one field after the other, and puts the new customer in the list', async () => {
  await openApp('/intendedCustomers', { user: '陈雨晴' })
  await page.getByRole('button', { name: '建意向' }).click()
  const steps: [missing: string, fillIn: () => Promise<unknown>][] = [
    ['请选择用户类型', () => choose('请选择用户类型')],
    ['请输入姓名', () => fill('请输入姓名', ' 钱小满')],
    ['请输入手机号', () => fill('请输入手机号', '13712345678')],
    ['请选择客户类型', () => choose('请选择客户类型')],
    ['请选择意向级别', () => choose('请选择意向级别')],
    ['请填写用户诉求', () => fill('请填写用户诉求', '房东不退押金')],
  ]
  for (const [missing, fillIn] of steps) {
    await save()
    expect(toldTexts().at(-1)).toBe(missing)
    await fillIn()
  }
  await page.getByPlaceholder('请选择').nth(4).click()
  await page.getByText('浙江省').click()
  await page.getByText('杭州市').click()
  expect(sentTo(path)).toEqual([])
  answerInstead({ path, body: envelope(null, 500, '服务繁忙'), times: 1 })
  await save()
  await vi.waitFor(() => expect(toldTexts().at(-1)).toBe('服务繁忙'))
  await save()
  await expect.element(page.getByRole('heading', { name: '建意向' })).not.toBeInTheDocument()
  expect(sentTo(path).slice(1)).toEqual([
    {
      intentionLevel: 'A',
      mobile: '13712345678',
      wechat: '',
      userType: '个人',
      clientType: '自拓客户',
      userIssue: '房东不退押金',
      address: '',
      evidence: '',
      cityCode: '11001',
      name: ' 钱小满',
    },
  ])
  await expect.element(page.getByText('钱小满')).toBeVisible()

  await page.getByRole('button', { name: '建意向' }).click()
  await expect.element(page.getByPlaceholder('请输入姓名')).toHaveValue('')
})

test('keeps what was typed for the same customer, also when the app has been ended, and for no other', async () => {
  await openApp('/searchCustomers')
  void pushNamed('/createIntent')
  await fill('请输入姓名', '钱小满')
  await choose('请选择意向级别')
  pop()
  await StorageManager.mustInit()
  void pushNamed('/createIntent')
  await page.getByRole('dialog').getByRole('button', { name: '新建' }).click()
  await expect.element(page.getByPlaceholder('请输入姓名')).toHaveValue('')
  await expect.element(page.getByPlaceholder('请选择意向级别')).toHaveValue('')
  pop()
  void pushNamed('/createIntent')
  await expect.element(page.getByRole('dialog')).toHaveTextContent('钱小满')
  await page.getByRole('button', { name: '继续填写' }).click()
  await expect.element(page.getByPlaceholder('请输入姓名')).toHaveValue('钱小满')
  await expect.element(page.getByPlaceholder('请选择意向级别')).toHaveValue('A重点客户')
})

test('offers the choices once they can be had, and once only', async () => {
  const configPath = '/appapi/agentClient/config'
  await openApp('/createIntent', { before: () => answerInstead({ path: configPath, body: envelope(null, 500, '服务繁忙'), times: 1 }) })
  await expect.element(page.getByRole('alert')).toHaveTextContent('服务繁忙')
  answerInstead({ path: configPath, delayMs: 500 })
  await page.getByPlaceholder('请选择客户类型').click()
  await choose('请选择客户类型')
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await expect.element(page.getByPlaceholder('请选择客户类型')).toHaveValue('自拓客户')
})
