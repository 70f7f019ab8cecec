import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, queriesTo, refuseOnce, sentTo, waitUntilLoaded } from '../../../../../test/app'
import { button } from '../../../../../test/button'
import { StaleData } from '../../../../core/events'

const boardPath = '/appapi/warzone/getDataGather'
const targetPath = '/appapi/app/target/updateTarget'
const remarkPath = '/appapi/app/target/updateRemark'
const dialog = page.getByRole('dialog')
const cellText = (row: number, column: number) => page.getByRole('row').nth(row).element().children[column]!.textContent
const boardQueries = () => queriesTo(boardPath)

/** Scrolls to the first or the last columns, because only columns near the screen are rendered. */
const scrollTable = (left: 0 | 9999) => page.getByRole('table').element().parentElement!.scrollTo(left, 0)

async function openBoard(rows?: object[]) {
  await openApp('/monthStatistics', {
    before: () => rows && answerInstead({ path: boardPath, body: envelope({ total: rows.length, rows }) }),
  })
  await expect.element(page.getByRole('table')).toBeVisible()
}

test('saves a target that is a number or empty, and shows it on the board even if the response is lost', async () => {
  await openBoard()
  const firstRow = 2
  const years = cellText(firstRow, 4)
  scrollTable(9999)
  await button('配置任务').first().click()
  const field = page.getByLabelText('任务年数')
  await expect.element(field).toHaveValue(years)

  await field.fill('1.5')
  await button('确定').click()
  await expect.element(page.getByText('请填写不小于0的整数')).toBeVisible()
  expect(sentTo(targetPath)).toEqual([])

  refuseOnce(targetPath, '服务繁忙')
  await field.fill('0')
  await page.getByLabelText('销售额').fill('2500.5')
  await button('确定').click()
  await expect.element(page.getByText('服务繁忙')).toBeVisible()
  await expect.element(field).toHaveValue('0')

  await button('确定').click()
  await expect.element(dialog).not.toBeInTheDocument()
  const id = expect.any(Number)
  expect(sentTo(targetPath).at(-1)).toEqual({ id, yearCountTarget: '0', saleAmountTarget: '2500.5' })
  scrollTable(0)
  await expect.poll(() => cellText(firstRow, 4)).toBe('0')
  scrollTable(9999)

  await button('配置任务').first().click()
  await expect.element(field).toHaveValue('0')
  answerInstead({ path: targetPath, isLost: true })
  await field.fill('')
  await button('确定').click()
  await expect.element(dialog).not.toBeInTheDocument()
  scrollTable(0)
  await expect.poll(() => cellText(firstRow, 4)).toBe('')
  scrollTable(9999)

  answerInstead({ path: remarkPath, isLost: true })
  await button('编辑备注').first().click()
  await page.getByPlaceholder('请填写备注').fill('重点跟进')
  await button('提交备注').click()
  await expect.element(dialog).not.toBeInTheDocument()
  await expect.element(page.getByRole('row').getByText('重点跟进')).toBeVisible()
  expect(sentTo(remarkPath)).toEqual([{ id, remark: '重点跟进' }])
})

test('restores an unsaved remark, even if its dialog was closed before saving failed', async () => {
  await openBoard()
  scrollTable(9999)
  const text = page.getByPlaceholder('请填写备注')
  await button('编辑备注').first().click()
  await text.fill('重点跟进')
  const respond = answerLater({ path: remarkPath, body: envelope(null, 500, '服务繁忙'), times: 1 })
  await button('提交备注').click()
  await button('关闭').click()
  await expect.element(dialog).not.toBeInTheDocument()
  await respond()
  await expect.element(page.getByText('服务繁忙')).toBeVisible()

  await button('编辑备注').nth(1).click()
  await expect.element(text).toHaveValue('')
  await button('关闭').click()
  await button('编辑备注').first().click()
  await expect.element(text).toHaveValue('重点跟进')
  const respondToRetry = answerLater({ path: remarkPath, times: 1 })
  await button('提交备注').click()
  await button('关闭').click()
  await button('编辑备注').first().click()
  await expect.element(text).toHaveValue('重点跟进')
  await respondToRetry()
  await expect.element(dialog).not.toBeInTheDocument()
  await expect.element(page.getByRole('row').getByText('重点跟进')).toBeVisible()
})

test('asks before overwriting what a colleague has written meanwhile', async () => {
  const respondWithRow = (rows: object) =>
    answerInstead({ path: boardPath, body: envelope({ total: 1, rows: [{ agentName: '华东一部', targetId: 7, ...rows }] }) })
  await openBoard([{ agentName: '华东一部', targetId: 7 }])
  scrollTable(9999)
  for (const [openLabel, field, saveLabel, path, key, [oldText, colleagueText, newText]] of [
    ['编辑备注', page.getByPlaceholder('请填写备注'), '提交备注', remarkPath, 'remark', ['重点', '重点跟进', '下周拜访']],
    ['配置任务', page.getByLabelText('销售额'), '确定', targetPath, 'saleAmountTarget', ['200', '300', '400']],
  ] as const) {
    answerInstead({ path, body: envelope(null) })
    respondWithRow({ [key]: oldText })
    await button(openLabel).click()
    await expect.element(field).toHaveValue(oldText)
    await field.fill(newText)
    respondWithRow({ [key]: colleagueText })
    if (key === 'remark') {
      await button('关闭').click()
      await button(openLabel).click() // the draft is restored
    }
    await button(saveLabel).click()
    const overwriteDialog = page.getByRole('dialog', { name: '内容已被他人修改' })
    await expect.element(overwriteDialog).toHaveTextContent(new RegExp(`${colleagueText}.*${newText}`))
    expect(sentTo(path)).toEqual([])
    await button('替换').click()
    await expect.poll(() => sentTo(path)).toMatchObject([{ id: 7, [key]: newText }])
    await expect.element(dialog).not.toBeInTheDocument()
  }
})

test('paging and changes apply to the month that is shown, not to an unconfirmed filter', async () => {
  await openBoard()
  await button('筛选').click()
  await button(/选择年月/).click()
  await page.getByRole('spinbutton', { name: '年' }).getByText('2020年').click()
  await button('确认').click()
  await button('关闭').click()
  await button('2').click()
  await expect.element(button('2')).toHaveAttribute('aria-current', 'page')
  expect(boardQueries()[1]).toEqual({ ...boardQueries()[0], pageNum: '2' })
  scrollTable(9999)
  await button('编辑备注').first().click()
  await button('提交备注').click()
  await expect.element(dialog).not.toBeInTheDocument()
  await waitUntilLoaded()
  const { length: requestCount } = boardQueries()
  StaleData.fire()
  await expect.poll(() => boardQueries()).toHaveLength(requestCount + 1)
  for (const boardQuery of boardQueries().slice(2)) expect(boardQuery).toEqual(boardQueries()[1])
})

test('saving while another page loads does not return to the earlier page', async () => {
  await openBoard()
  answerLater({ path: boardPath, body: envelope({ total: 99, rows: [] }), times: 1 })
  await button('2').click()
  scrollTable(9999)
  await button('编辑备注').first().click()
  await button('提交备注').click()
  await expect.element(button('2')).toHaveAttribute('aria-current', 'page')
})

test('totals and rows without a target can’t be edited', async () => {
  const row = { warzoneName: '华东战区', agentName: '华东一部', targetId: 7 }
  await openBoard([row, { ...row, targetId: null }, { ...row, agentName: '合计' }, { ...row, warzoneName: 'Quillory合伙人总和' }])
  scrollTable(9999)
  await expect.element(button('配置任务')).toHaveLength(1)
  await expect.element(button('编辑备注')).toHaveLength(1)
})
