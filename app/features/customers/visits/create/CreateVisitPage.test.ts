import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, sentTo, shownToasts } from '../../../../../test/app'
import { button } from '../../../../../test/button'
import { navigator, pop, pushNamed } from '../../../../core/pages/navigator'
import { files } from '../../../../platform/files'
import { permissions } from '../../../../platform/permissions'
import { pickers } from '../../../../platform/pickers'
import { IntendedCustomersRecords } from '../../../../records/customers'

const addPath = '/appapi/outboundApply/add'
const uploadPath = '/appapi/common/upload'
const customer = IntendedCustomersRecords.create({ id: 5001, name: '王伟', mobile: '13910000000', intentionLevel: 'A' })

const fill = (hint: string, text: string) => page.getByPlaceholder(hint).fill(text)

async function choose(hint: string) {
  await page.getByPlaceholder(hint).click()
  await button('确认').click()
}

async function chooseCity() {
  await page.getByPlaceholder('请选择', { exact: true }).click()
  await page.getByText('浙江省').click()
  await page.getByText('杭州市').click()
}

const steps: [missing: string, fillIn: () => Promise<unknown>][] = [
  ['请选择外访时间', () => choose('请选择时间')],
  ['请选择意向级别', () => choose('请选择意向级别')],
  ['请输入报价', () => fill('请输入报价', '.5')],
  ['报价输入有误', () => fill('请输入报价', '12.5')],
  ['请选择外访所在地', chooseCity],
  ['请输入外访详细地址', () => fill('请输入外访地址', '人民路125号')],
  ['请输入用户诉求', () => fill('请填写用户诉求', ' ')],
]

async function attach(name: string) {
  const path = `/temp/visit/${name}`
  await files.write(path, name)
  vi.spyOn(pickers, 'documents').mockResolvedValue([{ path, name, size: 1, mime: '', kind: 'file' }])
  await button(/点击上传文件/).click()
  await button('上传文件').click()
  await expect.element(page.getByText(name)).toBeVisible()
}

beforeEach(() => void vi.spyOn(permissions, 'request').mockResolvedValue('granted'))

test('reports missing fields one after the other, and sends the application', async () => {
  const { people } = await openApp('/selectExternalCustomers', { user: '陈雨晴' })
  vi.setSystemTime(new Date(2025, 2, 5, 9, 7, 3))
  const outcome = pushNamed('/createVisit', { args: customer })
  for (const [missing, fillIn] of steps) {
    await button('提交').click()
    await expect.poll(shownToasts).toContain(missing)
    await fillIn()
  }
  vi.setSystemTime(new Date(2025, 2, 6))
  await choose('请选择时间') // the picker starts at the time that was chosen before
  expect(sentTo(addPath)).toEqual([])
  await button('提交').click()
  expect(await outcome).toBe(true)
  expect(sentTo(addPath)).toEqual([
    {
      files: [],
      intentionLevel: 'A',
      bidPeice: '12.5',
      remark: ' ',
      scId: '5001',
      address: '人民路125号',
      startTime: '2025-03-05 09:07:03',
      cityCode: '11001',
    },
  ])
  expect(people.customers.find(({ id }) => id === 5001)!.status).toBe('2')
})

test('after a lost response, the visit is looked up, or sent again without creating a second one', async () => {
  const { visits } = await openApp('/selectExternalCustomers', { user: '陈雨晴' })
  const visitCount = visits.length
  const outcome = pushNamed('/createVisit', { args: customer })
  for (const [, fillIn] of steps) await fillIn()
  answerInstead({ path: addPath, isLost: true, times: 1 })
  answerInstead({ path: '/appapi/outboundApply/list', status: 500, times: 2 })
  await button('提交').click()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  await button('提交').click()
  expect(await outcome).toBe(true)
  expect(visits).toHaveLength(visitCount + 1)

  const otherOutcome = pushNamed('/createVisit', { args: { ...customer, id: 5004 } })
  for (const [, fillIn] of steps) await fillIn()
  answerInstead({ path: addPath, isLost: true, times: 1 })
  await button('提交').click()
  expect(await otherOutcome).toBe(true)
})

test('after a failed request, an earlier visit to the same address is not mistaken for the new one', async () => {
  await openApp('/selectExternalCustomers', { user: '陈雨晴' })
  const submitVisit = async () => {
    void pushNamed('/createVisit', { args: customer })
    for (const [, fillIn] of steps) await fillIn()
    await button('提交').click()
  }
  await submitVisit()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/selectExternalCustomers'])
  vi.setSystemTime(new Date(2025, 2, 5, 9, 7, 3))
  answerInstead({ path: addPath, status: 500 })
  await submitVisit()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  expect(navigator.topPage?.name).toBe('/createVisit')
})

test('waits for uploads, lets the user retry or remove failed ones, and keeps the form when the page closes', async () => {
  await openApp('/selectExternalCustomers', { user: '陈雨晴' })
  void pushNamed('/createVisit', { args: customer })
  for (const [, fillIn] of steps) await fillIn()
  answerInstead({ path: uploadPath, body: envelope(null, 500, '服务繁忙'), times: 5 })
  await attach('合同.pdf')
  await expect.element(button('上传失败')).toBeVisible()
  await expect.poll(shownToasts).toEqual(['附件上传失败：服务繁忙'])
  await attach('误选.pdf')
  await expect.poll(() => button('上传失败').elements()).toHaveLength(2)
  await button('提交').click()
  await expect.poll(() => sentTo(uploadPath).length).toBe(5)
  await expect.poll(() => button('上传失败').elements()).toHaveLength(2)
  expect(sentTo(addPath)).toEqual([])
  await button('删除误选.pdf').click()

  const respond = answerLater({ path: uploadPath, times: 1 })
  await button('提交').click()
  await expect.poll(() => sentTo(uploadPath).length).toBe(6)
  pop()
  await expect.poll(shownToasts).toContain('附件未上传完，尚未提交')
  await respond()
  void pushNamed('/createVisit', { args: customer })
  await expect.element(page.getByPlaceholder('请输入外访地址').last()).toHaveValue('人民路125号')
  answerInstead({ path: uploadPath, delayMs: 500, times: 1 })
  await attach('借条.png')
  await button('提交').click()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/selectExternalCustomers'])
  const fileUrl = expect.stringContaining('/stand-in-files/public/')
  expect(sentTo(addPath).map((params) => params.files)).toEqual([['合同.pdf', '借条.png'].map((fileName) => ({ fileUrl, fileName }))])
})
