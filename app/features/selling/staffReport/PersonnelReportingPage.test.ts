import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, openPage, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { StaleData } from '../../../core/events'
import { navigator, pushNamed } from '../../../core/pages/navigator'
import { wait } from '../../../platform/wait'

const [readPath, editPath] = ['/appapi/app/target/getReportData', '/appapi/app/target/editReportData']
const sales = page.getByPlaceholder('请输入销售人数')
const others = page.getByPlaceholder('请输入后勤人数')

test('reports the staff of the selected month only', async () => {
  await openApp('/')
  const outcome = pushNamed('/personnelReporting')
  await expect.element(sales).toHaveValue('0')
  const steps: [sale: string, rear: string, told: string][] = [
    ['', '', '请输入销售人数'],
    ['12', '', '请输入后勤人数'],
    ['12', '3a', '输入格式有误'],
    ['123456789', '3', '请输入正确人员数量'],
  ]
  for (const [sale, rear, told] of steps) {
    await sales.fill(sale)
    await others.fill(rear)
    await button('提交').click()
    await expect.poll(shownToasts).toContain(told)
  }
  await expect.element(sales).toBeInvalid()

  const chooseYear = async (year: number) => {
    await button(/^选择月份/).click()
    await page.getByText(`${year}年`, { exact: true }).click()
    await button('确认').click()
    await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  }
  const today = dayjs()
  await chooseYear(today.year())
  await expect.element(sales).toHaveValue('123456789')

  refuseOnce(readPath, '服务繁忙')
  await chooseYear(today.year() - 1)
  await expect.element(button('重新获取')).toBeVisible()
  for (const field of [sales, others]) {
    await expect.element(field).toHaveValue('')
    await expect.element(field).toBeDisabled()
  }
  await button('重新获取').click()
  await expect.element(sales).not.toHaveValue('')
  await chooseYear(today.year())
  await expect.element(sales).toHaveValue('0')
  await sales.fill('100')
  await expect.element(sales).toHaveValue('100')
  await sales.fill('0')
  await sales.click()
  await userEvent.keyboard('{Home}12')
  await expect.element(sales).toHaveValue('12')
  await sales.fill('012')
  answerInstead({ path: editPath, isLost: true, times: 1 })
  await button('提交').click()
  expect(await outcome).toBe(true)
  expect(sentTo(editPath)).toEqual([{ yearMonth: today.format('YYYY-MM'), saleStaffCount: '012', rearStaffCount: '0' }])

  await openPage('/personnelReporting')
  await expect.element(sales).toHaveValue('12')
  await sales.fill('20')
  const answer = answerLater({ path: editPath, times: 1 })
  await button('提交').click()
  navigator.back()
  await openPage('/personnelReporting')
  await expect.element(sales).toHaveValue('12')
  await answer()
  await expect.element(sales).toHaveValue('20')

  await sales.fill('21')
  const late = answerLater({ path: readPath, times: 1 })
  StaleData.fire()
  await late()
  await wait(100)
  await expect.element(sales).toHaveValue('21')
})

test('a report is sent even while an equal one for another month is in flight', async () => {
  await openApp('/')
  answerInstead({ path: readPath, body: envelope({ saleStaffCount: '0', rearStaffCount: '3', isEdit: true }) })
  const answer = answerLater({ path: editPath, times: 1 })
  const years = [dayjs().year(), dayjs().year() - 1]
  for (const year of years) {
    await openPage('/personnelReporting')
    await expect.element(sales).toHaveValue('0')
    await button(/^选择月份/).click()
    await page.getByText(`${year}年`, { exact: true }).click()
    await button('确认').click()
    await expect.element(button(new RegExp(`^选择月份，${year}`))).toBeVisible()
    await sales.fill('12')
    await button('提交').click()
    await expect.poll(() => sentTo(editPath).at(-1)?.yearMonth).toMatch(String(year))
    navigator.back()
  }
  await answer()
})
