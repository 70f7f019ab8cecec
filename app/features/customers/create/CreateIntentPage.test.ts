import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, queriesTo, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { StorageManager } from '../../../core/account/StorageManager'
import { navigator, pop, pushNamed } from '../../../core/pages/navigator'

const path = '/appapi/agentClient/add'
const save = () => button('保存').click()
const fill = (hint: string, text: string) => page.getByPlaceholder(hint, { exact: true }).fill(text)
async function choose(hint: string, index = 0) {
  await page.getByPlaceholder(hint).nth(index).click()
  await button('确认').click()
}

test('reports missing fields one after the other, and adds the new customer to the list', async () => {
  await openApp('/intendedCustomers', { user: '陈雨晴' })
  await button('建意向').click()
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
    expect(shownToasts().at(-1)).toBe(missing)
    await expect.element(page.getByPlaceholder(missing, { exact: true })).toBeRequired()
    await fillIn()
  }
  await page.getByPlaceholder('请选择').nth(4).click()
  await page.getByText('浙江省').click()
  await page.getByText('杭州市').click()
  expect(sentTo(path)).toEqual([])
  refuseOnce(path, '服务繁忙')
  await save()
  await expect.poll(() => shownToasts().at(-1)).toBe('服务繁忙')
  answerInstead({ path, isLost: true, times: 1 })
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

  await button('建意向').click()
  await expect.element(page.getByPlaceholder('请输入姓名')).toHaveValue('')
})

test('restores the draft of the same customer, even after a restart, but not for another customer', async () => {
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
  await button('继续填写').click()
  await expect.element(page.getByRole('heading', { name: '建意向' })).toHaveFocus()
  await expect.element(page.getByPlaceholder('请输入姓名')).toHaveValue('钱小满')
  await expect.element(page.getByPlaceholder('请选择意向级别')).toHaveValue('A重点客户')
})

test('a draft is restored without asking if another page opens on top of the form immediately', async () => {
  await openApp('/searchCustomers')
  await beginForm('钱小满')
  pop()
  for (const name of ['/createIntent', '/report'] as const) void pushNamed(name)
  await expect.element(page.getByPlaceholder('请输入姓名')).toHaveValue('钱小满')
  expect(navigator.routes.at(-1)!.name).toBe('/report')
})

/** Opens the form, fills in the required fields and saves them. */
async function saveCustomer(name: string) {
  const requestCount = sentTo(path).length
  await beginForm(name)
  for (const hint of ['请选择用户类型', '请选择客户类型', '请选择意向级别']) await choose(hint)
  await fill('请输入手机号', '13712345678')
  await fill('请填写用户诉求', '房东不退押金')
  await save()
  await expect.poll(() => sentTo(path)).toHaveLength(requestCount + 1)
}

async function beginForm(name: string) {
  void pushNamed('/createIntent')
  await fill('请输入姓名', name)
}

async function restoreDraftOf(name: string) {
  void pushNamed('/createIntent')
  await expect.element(page.getByRole('dialog')).toHaveTextContent(name)
  await button('继续填写').click()
  await expect.element(page.getByPlaceholder('请输入姓名')).toHaveValue(name)
}

test('if saving fails after the form was closed, keeps its draft, and also the draft of the next customer', async () => {
  await openApp('/searchCustomers')
  const respond = answerLater({ path, body: envelope(null, 500, '服务繁忙'), times: 1 })
  await saveCustomer('钱小满')
  pop()
  await beginForm('孙小雨')
  await respond()
  await expect.poll(() => shownToasts().at(-1)).toBe('服务繁忙')
  pop()
  await restoreDraftOf('钱小满')
  await save()
  await expect.element(page.getByRole('heading', { name: '建意向' })).not.toBeInTheDocument()
  await restoreDraftOf('孙小雨')
})

test('after a failed request, an existing customer with the same name and number is not mistaken for the new one', async () => {
  const { people } = await openApp('/searchCustomers')
  const { userId } = people.team.director
  Object.assign(people.customers.find(({ ownerId }) => ownerId === userId)!, { name: '钱小满', mobile: '13712345678' })
  answerInstead({ path, status: 502, times: 1 })
  await saveCustomer('钱小满')
  await expect.poll(shownToasts).toEqual(['服务器异常，请稍后重试'])
})

test('keeps a draft that was begun while earlier customers were being saved', async () => {
  await openApp('/searchCustomers')
  const respondToFirst = answerLater({ path, times: 1 })
  await saveCustomer('钱小满')
  pop()
  const respondToSecond = answerLater({ path, times: 1 })
  await saveCustomer('孙小雨')
  void respondToFirst()
  await expect.poll(shownToasts).toContain('添加成功')
  pop()
  await beginForm('李小寒')
  await respondToSecond()
  pop()
  await restoreDraftOf('李小寒')
})

test('a double tap opens the picker only once, after its choices have loaded', async () => {
  const configPath = '/appapi/agentClient/config'
  await openApp('/createIntent', { before: () => refuseOnce(configPath, '服务繁忙') })
  await expect.poll(() => queriesTo(configPath)).toHaveLength(1)
  const respond = answerLater({ path: configPath })
  const clientType = page.getByPlaceholder('请选择客户类型')
  await clientType.dblClick()
  await respond()
  await button('确认').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await expect.element(clientType).toHaveValue('自拓客户')
})
