import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import {
  answerInstead,
  answerLater,
  envelope,
  openApp,
  openPage,
  queriesTo,
  refuseOnce,
  sentTo,
  shownToasts,
  waitUntilLoaded,
} from '../../../../test/app'
import { button } from '../../../../test/button'
import { waitForResponses } from '../../../../test/waitForResponses'
import { isInAccountData } from '../../../core/account/accountStore'
import { StaleData } from '../../../core/events'
import { navigator } from '../../../core/pages/navigator'
import { files } from '../../../platform/files'
import { permissions } from '../../../platform/permissions'
import { pickers } from '../../../platform/pickers'
import { deleteUnneededTempFiles } from '../../../services/files/startFileCleanup'

const path = '/appapi/evidence/base'
const signPath = '/appapi/upload/ossSing'
/** Opens the library of a group, after adding the agent 周志强 to its members. */
const openLibrary = (user = '林建国') =>
  openApp('/evidenceLibrary', {
    args: 'g2001',
    user,
    before: ({ people: { groups, team } }) => groups[0]!.memberIds.push(team.agent.imUserId),
  })

const category = (name: string) => page.getByRole('region', { name })
const dialog = (name: string) => page.getByRole('dialog', { name })
const toggle = (name: string) => page.getByRole('button', { name: `证据分类: ${name}` }).click()
const cards = () => page.getByRole('article').elements()
const queriesFor = (operation: string) => queriesTo(`${path}/${operation}`)

beforeEach(() => void vi.spyOn(permissions, 'request').mockResolvedValue('granted'))

async function pick(...names: string[]) {
  const picked = names.map((name, index) => ({ path: `/temp/${index}/${name}`, name, size: 2048, mime: '', kind: 'file' as const }))
  for (const { path, name } of picked) await files.write(path, name)
  vi.spyOn(pickers, 'documents').mockResolvedValue(picked)
  await button('添加').click()
}

test.each([
  { user: '苏文清', canAdd: true, canManage: [true, false] },
  { user: '周志强', canAdd: true, canManage: [false, true] },
  { user: '何晓敏', canAdd: false, canManage: [false, false] },
])('$user can change only the categories they manage', async ({ user, canAdd, canManage }) => {
  await openLibrary(user)
  for (const [index, [tab, name]] of [['法务', '竞业限制协议'] as const, ['客户经理', '货款往来'] as const].entries()) {
    await page.getByRole('tab', { name: tab }).click()
    await toggle(name)
    await expect.poll(() => category(name).getByRole('button', { name: '复制证据' }).elements().length).toBeGreaterThan(1)
    for (const operation of ['编辑', '添加证据', '删除', '删除证据', '备注'])
      expect(category(name).getByRole('button', { name: operation, exact: true }).elements().length > 0, operation).toBe(canManage[index])
  }
  expect(button('新增分类').elements()).toHaveLength(canAdd ? 1 : 0)
})

test('shows the evidence of each category page by page, even if responses are late', async () => {
  await openLibrary()
  const respond = answerLater({ path: `${path}/getEvidenceList`, times: 1 })
  await toggle('补偿金支付记录')
  await toggle('公司主体资料')
  await expect.element(category('公司主体资料').getByText('公司章程.TXT')).toBeVisible()
  await respond()
  await waitUntilLoaded()
  expect(cards()).toHaveLength(1)

  await toggle('补偿金支付记录')
  await expect.poll(cards).toHaveLength(10)
  refuseOnce(`${path}/getEvidenceList`, '服务繁忙')
  await button('加载更多').click()
  await button('加载失败，点击重试').click()
  await expect.poll(cards).toHaveLength(20)
  await button('加载更多').click()
  await expect.poll(cards).toHaveLength(23)
  expect(button('加载更多').query()).toBeNull()
  expect(queriesFor('getEvidenceList').map(({ pageNum }) => pageNum)).toEqual(['1', '1', '1', '2', '2', '3'])

  const pageWithoutTotal = { keywordsList: Array.from({ length: 10 }, (_, id) => ({ id, evidenceType: 1 })) }
  answerInstead({ path: `${path}/getEvidenceList`, body: envelope(pageWithoutTotal), times: 1 })
  await toggle('公司主体资料')
  await expect.element(button('加载更多')).toBeVisible()
})

test('searches by text and debtor together, and can reset the debtor', async () => {
  await openLibrary()
  await page.getByPlaceholder('请输入搜索内容').fill('竞业')
  await button('筛选').click()
  await page.getByPlaceholder('请选择').click()
  await button('确认').click()
  await dialog('筛选').getByRole('button', { name: '搜索' }).click()
  const expectedQuery = { categoryType: '1', searchKey: '竞业', bondDebtorId: '6001', pageNum: '1', pageSize: '100' }
  await expect.poll(() => queriesFor('optionsList').at(-1)).toMatchObject(expectedQuery)
  await expect.element(category('公司主体资料')).not.toBeInTheDocument()
  await button('筛选').click()
  await button('重置').click()
  await expect.poll(() => queriesFor('optionsList').at(-1)).toMatchObject({ searchKey: '竞业', bondDebtorId: '' })

  await waitUntilLoaded()
  const { length } = queriesFor('optionsList')
  await page.getByPlaceholder('请输入搜索内容').fill('竞业限制') // typed without searching, so the reload below ignores this text
  StaleData.fire()
  await expect.poll(() => queriesFor('optionsList')).toHaveLength(length + 1)
  expect(queriesFor('optionsList').at(-1)).toMatchObject({ searchKey: '竞业' })

  await page.getByPlaceholder('请输入搜索内容').fill('')
  for (const tab of ['客户经理', '法务']) await page.getByRole('tab', { name: tab }).click()
  await expect.element(category('公司主体资料')).toBeVisible()
})

test('saves uploaded files, and leaves out the others or waits for them, as the user decides', async () => {
  await openLibrary('苏文清')
  await button('新增分类').click()
  await button('保存').click()
  await expect.poll(shownToasts).toEqual(['请输入证据类别名称'])
  await page.getByPlaceholder('请输入', { exact: true }).fill('补充证据')
  await pick('合同.pdf', '现场.MP4')
  await expect.poll(() => page.getByText('2.00KB').elements()).toHaveLength(2)
  answerInstead({ path: signPath, body: envelope(null, 500, '服务繁忙'), times: 2 })
  await pick('坏.pdf')
  await expect.element(button('上传失败')).toBeVisible()

  await button('保存').click()
  await expect.element(page.getByText('1个文件上传失败')).toBeVisible()
  navigator.back()
  expect(sentTo(`${path}/addEvidence`)).toEqual([])
  await button('保存').click()
  await button('只保存已传完的').click()
  await expect.element(dialog('新增分类')).not.toBeInTheDocument()
  const evidence = (evidenceType: number, evidenceFileName: string) => ({
    evidenceType,
    evidenceContent: expect.stringContaining(`/${evidenceFileName}`),
    evidenceFileName,
    evidenceSnapshot: '',
  })
  const commonParams = { chatGroupId: 'g2001', categoryType: '1', bondDebtorId: null }
  const evidences = [evidence(5, '合同.pdf'), evidence(4, '现场.MP4')]
  expect(sentTo(`${path}/addEvidence`)).toEqual([{ ...commonParams, categoryId: null, categoryName: '补充证据', evidences }])

  await toggle('补充证据')
  await expect.poll(cards).toHaveLength(2)
  await button('添加证据').click()
  await expect.element(page.getByPlaceholder('请输入', { exact: true })).toHaveAttribute('readonly')
  expect(button('上传失败').query()).toBeNull()
  const respond = answerLater({ path: signPath, times: 1 })
  await pick('合同.pdf')
  await button('保存').click()
  await button('传完再保存').click()
  await respond()
  await expect.poll(cards).toHaveLength(3)
  expect(sentTo(`${path}/addEvidence`)[1]).toMatchObject({
    ...commonParams,
    categoryName: '补充证据',
    evidences: [evidence(5, '合同.pdf')],
  })
})

test('saves nothing if the user cancels while waiting for uploads', async () => {
  await openLibrary('苏文清')
  await button('新增分类').click()
  await page.getByPlaceholder('请输入', { exact: true }).fill('补充证据')
  const respond = answerLater({ path: signPath, times: 1 })
  await pick('合同.pdf')
  await button('保存').click()
  await button('传完再保存').click()
  await button('取消').click()
  await respond()
  await waitUntilLoaded()
  await button('新增分类').click()
  await expect.element(page.getByText('2.00KB')).toBeVisible()
  expect(sentTo(`${path}/addEvidence`)).toEqual([])
})

test('picked files are kept for their library until they are saved, even if the app ends', async () => {
  await openLibrary('苏文清')
  await button('新增分类').click()
  refuseOnce(signPath, '服务繁忙')
  await pick('合同.pdf')
  const isKept = () => isInAccountData('/temp/0/合同.pdf')
  await expect.poll(isKept).toBe(true)
  await deleteUnneededTempFiles(Date.now() + 1)

  const reopen = async (group: string) => {
    navigator.closeWithDialogs(navigator.topPage!)
    await openPage('/evidenceLibrary', group)
    await button('新增分类').click()
  }
  await reopen('g2002')
  await expect.element(dialog('新增分类')).toBeVisible()
  expect(page.getByText('合同.pdf').query()).toBeNull()
  await reopen('g2001')
  await expect.element(page.getByText('2.00KB')).toBeVisible()
  await page.getByPlaceholder('请输入', { exact: true }).fill('补充证据')
  await button('保存').click()
  await expect.poll(() => sentTo(`${path}/addEvidence`)).toMatchObject([{ evidences: [{ evidenceFileName: '合同.pdf' }] }])
  await expect.poll(isKept).toBe(false)
})

test.each(['before', 'after'])('saved files are not offered again to a user who returns %s the response', async (returnTime) => {
  await openLibrary('苏文清')
  await button('新增分类').click()
  await page.getByPlaceholder('请输入', { exact: true }).fill('补充证据')
  await pick('合同.pdf')
  await expect.element(page.getByText('2.00KB')).toBeVisible()
  const respond = answerLater({ path: `${path}/addEvidence`, times: 1 })
  await button('保存').click()
  await expect.poll(() => sentTo(`${path}/addEvidence`)).toHaveLength(1)
  navigator.closeWithDialogs(navigator.topPage!)
  if (returnTime === 'before') {
    await openPage('/evidenceLibrary', 'g2001')
    await button('新增分类').click()
    await expect.element(page.getByText('合同.pdf')).toBeVisible()
  }
  await respond()
  await expect.poll(() => isInAccountData('/temp/0/合同.pdf')).toBe(false)
  await expect.element(page.getByText('合同.pdf')).not.toBeInTheDocument()
})

test('files that were picked on a later visit are kept when the response to an earlier save arrives', async () => {
  await openLibrary('苏文清')
  await button('新增分类').click()
  await page.getByPlaceholder('请输入', { exact: true }).fill('补充证据')
  await pick('合同.pdf')
  await expect.element(page.getByText('2.00KB')).toBeVisible()
  const respond = answerLater({ path: `${path}/addEvidence`, times: 1 })
  await button('保存').click()
  await expect.poll(() => sentTo(`${path}/addEvidence`)).toHaveLength(1)
  const leave = () => navigator.closeWithDialogs(navigator.topPage!)
  leave()
  await openPage('/evidenceLibrary', 'g2001')
  await button('新增分类').click()
  await pick('收据.pdf')
  await expect.element(page.getByText('收据.pdf')).toBeVisible()
  leave()
  await respond()
  await expect.poll(() => isInAccountData('合同.pdf')).toBe(false)
  expect(isInAccountData('收据.pdf')).toBe(true)
})

test.each(['stays', 'leaves and returns'])('files of a pending save are not sent again with new ones if the user %s', async (action) => {
  await openLibrary('苏文清')
  const respond = answerLater({ path: `${path}/addEvidence`, times: 2 })
  const openForm = async () => {
    await button('新增分类').click()
    await page.getByPlaceholder('请输入', { exact: true }).fill('补充证据')
  }
  await openForm()
  await pick('合同.pdf')
  await expect.element(page.getByText('2.00KB')).toBeVisible()
  await button('保存').click()
  await expect.poll(() => sentTo(`${path}/addEvidence`)).toHaveLength(1)
  await button('取消').click()
  await openForm()
  await button('保存').click()
  await expect.poll(() => sentTo(`${path}/addEvidence`)).toHaveLength(2)
  await button('取消').click()
  if (action !== 'stays') {
    navigator.closeWithDialogs(navigator.topPage!)
    await openPage('/evidenceLibrary', 'g2001')
  }
  await openForm()
  await pick('收据.pdf')
  await expect.poll(() => page.getByText('2.00KB').elements()).toHaveLength(2)
  await button('保存').click()
  await respond()
  await expect.element(dialog('新增分类')).not.toBeInTheDocument()
  const savedFiles = sentTo(`${path}/addEvidence`).map(({ evidences }) => evidences.map((item: any) => item.evidenceFileName))
  expect(savedFiles).toEqual([['合同.pdf'], ['合同.pdf'], ['收据.pdf']])
  const [first, repeated] = queriesFor('addEvidence')
  expect(repeated!.requestId).toBe(first!.requestId)
})

test('a file that was left out of a save, but was uploaded before the response, stays in the form', async () => {
  await openLibrary('苏文清')
  await button('新增分类').click()
  await page.getByPlaceholder('请输入', { exact: true }).fill('补充证据')
  await pick('合同.pdf')
  await expect.element(page.getByText('2.00KB')).toBeVisible()
  refuseOnce(signPath, '服务繁忙')
  await pick('收据.pdf')
  await expect.element(button('上传失败')).toBeVisible()
  const respond = answerLater({ path: `${path}/addEvidence`, times: 1 })
  await button('保存').click()
  await button('只保存已传完的').click()
  await expect.poll(() => sentTo(`${path}/addEvidence`)).toHaveLength(1)
  await button('取消').click()
  await button('新增分类').click()
  await expect.poll(() => page.getByText('2.00KB').elements()).toHaveLength(2)
  await respond()
  await expect.element(page.getByText('合同.pdf')).not.toBeInTheDocument()
  await expect.element(page.getByText('收据.pdf')).toBeVisible()
})

test('plays a voice message whose stored URL has an old host', async () => {
  await openLibrary()
  const voice = { id: 1, evidenceType: 3, evidenceContent: `https://files.quillory.invalid/examples/${encodeURIComponent('服务介绍.mp3')}` }
  answerInstead({ path: `${path}/getEvidenceList`, body: envelope({ total: 1, keywordsList: [voice] }) })
  await toggle('公司主体资料')
  await button('播放语音').click()
  await expect.element(page.getByText('正在播放。。。')).toBeVisible()
})

test('evidence can be copied, annotated and deleted, and a category can be renamed and deleted', async () => {
  await openLibrary()
  const video = {
    id: 1,
    evidenceType: 4,
    evidenceContent: 'https://files.test/a.mp4',
    evidenceFileName: '视频',
    evidenceSnapshot: 'data:,',
  }
  answerInstead({ path: `${path}/getEvidenceList`, body: envelope({ total: 1, keywordsList: [video] }), times: 1 })
  await toggle('公司主体资料')
  await button('复制证据').click()
  await button('保存').click()
  await expect.poll(shownToasts).toEqual(['请选择证据分类'])
  await page.getByPlaceholder('请选择证据分类').click()
  await button('确认').click()
  await button('保存').click()
  const { id: _, ...copied } = video
  await expect.poll(() => sentTo(`${path}/addEvidence`)).toEqual([{ chatGroupId: 'g2001', categoryId: 30001, evidences: [copied] }])

  await toggle('竞业限制协议')
  await category('竞业限制协议').getByRole('button', { name: '编辑' }).click()
  await page.getByPlaceholder('请输入', { exact: true }).fill('竞业协议')
  refuseOnce(`${path}/optionsList`, '服务繁忙')
  const storedCategory = { key: 30001, value: '竞业限制协议', bondDebtorId: 6001, bondDebtorName: '赵立新' }
  // This response is used before the failure above, because `answerInstead` puts it first.
  answerInstead({ path: `${path}/optionsList`, body: envelope([storedCategory]), times: 1 })
  await button('保存').click()
  await expect.element(category('竞业协议')).toBeVisible()
  expect(sentTo(`${path}/update`)).toEqual([{ id: 30001, categoryName: '竞业协议', bondDebtorId: 6001 }])

  await button('备注').first().click()
  await page.getByPlaceholder('请输入备注').fill('庭前核对')
  await button('保存').click()
  await expect.element(page.getByText('备注：庭前核对')).toBeVisible()

  const count = cards().length
  await button('删除证据').first().click()
  await button('确定').click()
  await expect.poll(cards).toHaveLength(count - 1)
  await button('删除').click()
  await button('确定').click()
  await expect.element(category('竞业协议')).not.toBeInTheDocument()
  expect(cards()).toHaveLength(0)
})

test('changes succeed even if only their responses are lost', async () => {
  await openLibrary('苏文清')
  for (const operation of ['addEvidence', 'saveRemark', 'deleteEvidence', 'update', 'delete'])
    answerInstead({ path: `${path}/${operation}`, isLost: true })
  const name = page.getByPlaceholder('请输入', { exact: true })
  await button('新增分类').click()
  await name.fill('补充证据')
  await pick('合同.pdf')
  await button('保存').click()
  await toggle('补充证据')
  await button('备注').click()
  await page.getByPlaceholder('请输入备注').fill('庭前核对')
  await button('保存').click()
  await expect.element(page.getByText('备注：庭前核对')).toBeVisible()
  await button('删除证据').click()
  await button('确定').click()
  await expect.poll(cards).toHaveLength(0)
  await button('编辑').click()
  await name.fill('庭审证据')
  await button('保存').click()
  await expect.element(category('庭审证据')).toBeVisible()
  await button('删除').click()
  await button('确定').click()
  await expect.element(category('庭审证据')).not.toBeInTheDocument()
  expect(new Set(shownToasts())).toEqual(new Set(['操作成功']))
})

test('a new category appears even if the response is lost and the lookup fails', async () => {
  await openLibrary('苏文清')
  await expect.element(category('竞业限制协议')).toBeVisible()
  await button('新增分类').click()
  await page.getByPlaceholder('请输入', { exact: true }).fill('补充证据')
  answerInstead({ path: `${path}/addEvidence`, isLost: true })
  answerInstead({ path: `${path}/optionsList`, status: 404, times: 1 })
  await button('保存').click()
  await expect.element(category('补充证据')).toBeVisible()
})

test('a colleague’s remark is not replaced or deleted without confirmation', async () => {
  await openLibrary('苏文清')
  const stubRemark = (remark: string) =>
    answerInstead({ path: `${path}/getEvidenceList`, body: envelope({ keywordsList: [{ id: 1, evidenceType: 1, remark }] }) })
  stubRemark('原件在法院')
  await toggle('竞业限制协议')
  await expect.element(page.getByText('备注：原件在法院')).toBeVisible()
  stubRemark('原件在律所')
  await button('备注').click()
  const field = page.getByPlaceholder('请输入备注')
  await expect.element(field).toHaveValue('原件在律所')
  await field.fill('庭前核对')
  stubRemark('原件已归还')
  navigator.back()
  await button('备注').click() // restores the draft
  answerInstead({ path: `${path}/saveRemark`, body: envelope(null) })
  for (const answer of ['取消', '替换']) {
    await button('保存').click()
    const conflictDialog = dialog('内容已被他人修改')
    await expect.element(conflictDialog).toHaveTextContent(/原件已归还.*庭前核对/)
    expect(sentTo(`${path}/saveRemark`)).toEqual([])
    await conflictDialog.getByRole('button', { name: answer }).click()
  }
  await expect.element(field).not.toBeInTheDocument()
  expect(sentTo(`${path}/saveRemark`)).toEqual([{ id: 1, remark: '庭前核对' }])

  await waitForResponses(`${path}/getEvidenceList`) // now the list shows the current remark
  stubRemark('原件又寄回来了')
  await button('删除证据').click()
  await button('确定').click()
  await expect.element(dialog('删除证据')).toHaveTextContent('原件又寄回来了')
  expect(sentTo(`${path}/deleteEvidence`)).toEqual([])
})

test('renaming a category does not remove a debtor that a colleague has added', async () => {
  await openLibrary('苏文清')
  await toggle('竞业限制协议')
  const changedCategory = { key: 30001, value: '竞业限制协议', bondDebtorId: 7, bondDebtorName: '赵公司' }
  answerInstead({ path: `${path}/optionsList`, body: envelope([changedCategory]) })
  await button('编辑').click()
  await page.getByPlaceholder('请输入', { exact: true }).fill('竞业协议')
  await button('保存').click()
  await expect.element(dialog('内容已被他人修改')).toHaveTextContent(/债务人：赵公司.*名称：竞业协议/)
  expect(sentTo(`${path}/update`)).toEqual([])
})

test('adding evidence keeps a colleague’s changes to the category, and deleting a category warns of new evidence in it', async () => {
  const { sessions } = await openLibrary('苏文清')
  const headers = { token: [...sessions.keys()][0]!, 'Content-Type': 'application/json' }
  const sendAsColleague = (operation: string, body: object) =>
    fetch(`${path}/${operation}`, { method: 'POST', headers, body: JSON.stringify(body) })
  await toggle('竞业限制协议')
  await expect.poll(cards).toHaveLength(5)
  const changes = { categoryName: '竞业协议', bondDebtorId: 6002 }
  await sendAsColleague('update', { id: 30001, ...changes })
  await button('添加证据').click()
  await button('保存').click()
  await expect.poll(() => sentTo(`${path}/addEvidence`)).toMatchObject([{ categoryId: 30001, ...changes }])

  const evidences = [{ evidenceType: 1, evidenceContent: '对方已承认欠款' }]
  await sendAsColleague('addEvidence', { chatGroupId: 'g2001', categoryId: 30001, evidences })
  await page.getByRole('button', { name: '删除', exact: true }).click()
  await button('确定').click()
  await expect.element(dialog('删除证据类别')).toHaveTextContent('刚存入1条证据')
  await sendAsColleague('addEvidence', { chatGroupId: 'g2001', categoryId: 30001, evidences })
  await button('确定').click()
  await expect.element(dialog('删除证据类别')).toHaveTextContent('刚存入2条证据')
  expect(queriesFor('delete')).toEqual([])
  await button('确定').click()
  await expect.poll(() => queriesFor('delete')).toHaveLength(1)
})

test('a debtor that was selected automatically for a category name is removed when the name changes', async () => {
  await openLibrary('苏文清')
  await button('新增分类').click()
  const [name, debtor] = [page.getByPlaceholder('请输入', { exact: true }), page.getByPlaceholder('请选择')]
  const leaveField = () => dialog('新增分类').getByRole('heading').click()
  for (const [typedName, debtorName] of [
    ['竞业限制协议', '赵立新'],
    ['竞业限制协议二', ''],
  ] as const) {
    await name.fill(typedName)
    await leaveField()
    await expect.element(debtor).toHaveValue(debtorName)
  }
  await name.fill('竞业限制协议')
  await leaveField()
  await expect.element(debtor).toHaveValue('赵立新')
  answerLater({ path: `${path}/get` })
  await name.click()
  await leaveField()
  expect(debtor.element()).toHaveValue('赵立新')
})

test('after a lost response, a category of the same name on the other tab is not mistaken for the new one', async () => {
  await openLibrary()
  await button('新增分类').click()
  await page.getByPlaceholder('请选择证据类别').click()
  await button('确认').click()
  await page.getByPlaceholder('请输入', { exact: true }).fill('货款往来')
  answerInstead({ path: `${path}/addEvidence`, status: 502, times: 1 })
  await button('保存').click()
  await expect.poll(shownToasts).toEqual(['服务器异常，请稍后重试'])
})

test('a late response to a copy does not reset the target of the next copy', async () => {
  await openLibrary()
  await toggle('竞业限制协议')
  const targetField = page.getByPlaceholder('请选择证据分类')
  const startCopy = async (index: number) => {
    await button('复制证据').nth(index).click()
    await targetField.click()
    await button('确认').click()
  }
  await startCopy(0)
  const respond = answerLater({ path: `${path}/addEvidence`, times: 1 })
  await button('保存').click()
  await button('取消').click()
  await startCopy(1)
  await respond()
  await waitUntilLoaded()
  await expect.element(targetField).toHaveValue('竞业限制协议')
})

test('closes a category that a colleague has deleted', async () => {
  const { sessions } = await openLibrary()
  await toggle('竞业限制协议')
  await expect.poll(() => cards().length).toBeGreaterThan(0)
  const headers = { token: [...sessions.keys()][0]! }
  await fetch(`${path}/delete?id=30001`, { headers })
  await category('竞业限制协议').getByRole('button', { name: '编辑' }).click()
  await button('保存').click()
  await expect.element(category('竞业限制协议')).not.toBeInTheDocument()
  expect(cards()).toHaveLength(0)
})

test('a tapped category stays in place while a long one above it closes', async () => {
  const categories = Array.from({ length: 60 }, (_, index) => ({ key: index + 1, value: `第${index + 1}类` }))
  const keywordsList = Array.from({ length: 10 }, (_, index) => ({ id: index + 1, evidenceType: 1, evidenceContent: '你好' }))
  await openApp('/evidenceLibrary', { args: 'g2001' })
  answerInstead({ path: `${path}/optionsList`, body: envelope(categories) })
  answerInstead({ path: `${path}/getEvidenceList`, body: envelope({ total: 10, keywordsList }) })
  await button('搜索').click()
  await toggle('第12类')
  await expect.poll(cards).toHaveLength(10)
  const nextCategory = button('证据分类: 第13类')
  const measureNextTop = () => Math.round(nextCategory.element().getBoundingClientRect().top)
  let nextTop = 0
  /** Whether the next category has stopped moving. It moves while the rows above it are measured. */
  const hasStoppedMoving = () => {
    cards().at(-1)!.scrollIntoView()
    if (!nextCategory.query()) return false
    nextCategory.element().scrollIntoView({ block: 'center' })
    const previousTop = nextTop
    nextTop = measureNextTop()
    return nextTop === previousTop
  }
  await expect.poll(hasStoppedMoving).toBe(true)
  await nextCategory.click()
  await expect.poll(cards).toHaveLength(10)
  await expect.element(nextCategory).toHaveAttribute('aria-expanded', 'true')
  await expect.poll(() => Math.abs(measureNextTop() - nextTop)).toBeLessThanOrEqual(1)
})
