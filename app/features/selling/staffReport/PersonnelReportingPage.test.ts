import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, openPage, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { StaleData } from '../../../core/events'
import { navigator, pushNamed } from '../../../core/pages/navigator'
import { wait } from '../../../platform/wait'

const [readPath, editPath] = ['/appapi/app/target/getReportData', '/appapi/app/target/editReportData']
const saleStaffField = page.getByPlaceholder('请输入销售人数')
const rearStaffField = page.getByPlaceholder('请输入后勤人数')

test('reports the staff of the selected month only', async () => {
  await openApp('/')
  const pageResult = pushNamed('/personnelReporting')
  await expect.element(saleStaffField).toHaveValue('0')
  const steps: [sale: string, rear: string, toast: string][] = [
    ['', '', '请输入销售人数'],
    ['12', '', '请输入后勤人数'],
    ['12', '3a', '输入格式有误'],
    ['123456789', '3', '请输入正确人员数量'],
  ]
  for (const [sale, rear, toast] of steps) {
    await saleStaffField.fill(sale)
    await rearStaffField.fill(rear)
    await button('提交').click()
    await expect.poll(shownToasts).toContain(toast)
  }
  await expect.element(saleStaffField).toBeInvalid()

  const chooseYear = async (year: number) => {
    await button(/^选择月份/).click()
    await page.getByText(`${year}年`, { exact: true }).click()
    await button('确认').click()
    await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  }
  const today = dayjs()
  await chooseYear(today.year())
  await expect.element(saleStaffField).toHaveValue('123456789')

  refuseOnce(readPath, '服务繁忙')
  await chooseYear(today.year() - 1)
  await expect.element(button('重新获取')).toBeVisible()
  for (const field of [saleStaffField, rearStaffField]) {
    await expect.element(field).toHaveValue('')
    await expect.element(field).toBeDisabled()
  }
  await button('重新获取').click()
  await expect.element(saleStaffField).not.toHaveValue('')
  await chooseYear(today.year())
  await expect.element(saleStaffField).toHaveValue('0')
  await saleStaffField.fill('100')
  await expect.element(saleStaffField).toHaveValue('100')
  await saleStaffField.fill('0')
  await saleStaffField.click()
  await userEvent.keyboard('{Home}12')
  await expect.element(saleStaffField).toHaveValue('12')
  await saleStaffField.fill('012')
  answerInstead({ path: editPath, isLost: true, times: 1 })
  await button('提交').click()
  expect(await pageResult).toBe(true)
  expect(sentTo(editPath)).toEqual([{ yearMonth: today.format('YYYY-MM'), saleStaffCount: '012', rearStaffCount: '0' }])

  await openPage('/personnelReporting')
  await expect.element(saleStaffField).toHaveValue('12')
  await saleStaffField.fill('20')
  const respond = answerLater({ path: editPath, times: 1 })
  await button('提交').click()
  navigator.back()
  await openPage('/personnelReporting')
  await expect.element(saleStaffField).toHaveValue('12')
  await respond()
  await expect.element(saleStaffField).toHaveValue('20')

  await saleStaffField.fill('21')
  const respondLate = answerLater({ path: readPath, times: 1 })
  StaleData.fire()
  await respondLate()
  await wait(100)
  await expect.element(saleStaffField).toHaveValue('21')
})

test('a report is sent even while an equal one for another month is in flight', async () => {
  await openApp('/')
  answerInstead({ path: readPath, body: envelope({ saleStaffCount: '0', rearStaffCount: '3', isEdit: true }) })
  const respond = answerLater({ path: editPath, times: 1 })
  const years = [dayjs().year(), dayjs().year() - 1]
  for (const year of years) {
    await openPage('/personnelReporting')
    await expect.element(saleStaffField).toHaveValue('0')
    await button(/^选择月份/).click()
    await page.getByText(`${year}年`, { exact: true }).click()
    await button('确认').click()
    await expect.element(button(new RegExp(`^选择月份，${year}`))).toBeVisible()
    await saleStaffField.fill('12')
    await button('提交').click()
    await expect.poll(() => sentTo(editPath).at(-1)?.yearMonth).toMatch(String(year))
    navigator.back()
  }
  await respond()
})
