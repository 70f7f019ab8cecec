import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, refuseOnce, requests, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { clickAfter } from '../../../../test/touch'
import { waitForResponses } from '../../../../test/waitForResponses'
import { navigator, pop } from '../../../core/pages/navigator'
import { toasts } from '../../../core/pages/toast'

const field = page.getByPlaceholder('请输入记事本内容...')
/** Makes the back end return only note 6021, the fourth one in the list, with this content. */
const stubNote = (content: string, times?: number) =>
  answerInstead({ path: '/appapi/groupNotepad/list', body: envelope({ records: [{ id: 6021, content }] }), times })
const leaveDialog = page.getByRole('dialog', { name: '退出编辑' })

test('a note is written, changed and deleted', async () => {
  await openApp('/notepad', { args: 'g2002' })
  await expect.element(page.getByText('暂无数据')).toBeVisible()
  await button('新建记事本').click()
  await button('保存').click()
  await expect.poll(shownToasts).toContain('请输入内容')

  refuseOnce('/appapi/groupNotepad/add', '服务繁忙')
  await field.fill('周五开庭')
  await button('保存').click()
  await expect.poll(shownToasts).toContain('服务繁忙')
  expect(sentTo('/appapi/groupNotepad/add')).toEqual([{ groupId: 'g2002', content: '周五开庭' }])
  await expect.element(field).toHaveValue('周五开庭')
  await button('保存').click()
  await expect.element(field).not.toBeInTheDocument()
  await expect.element(page.getByText('林建国 ·')).toBeVisible()

  await button('周五开庭').click()
  await field.fill('周四开庭')
  await button('保存').click()
  await button('删除').click()
  await expect.element(page.getByText('周四开庭')).toBeVisible()
  await button('确定').click()
  await expect.element(page.getByText('暂无数据')).toBeVisible()
})

test('changes succeed even if only the response is lost, and a note is never added twice', async () => {
  await openApp('/notepad', { args: 'g2002' })
  await button('新建记事本').click()
  await field.fill('周五开庭')
  answerInstead({ path: '/appapi/groupNotepad/add', isLost: true, times: 1 })
  answerInstead({ path: '/appapi/groupNotepad/list', status: 500, times: 2 })
  await button('保存').click()
  await expect.poll(shownToasts).toHaveLength(1)
  await button('保存').click()
  await expect.element(field).not.toBeInTheDocument()
  await expect.poll(() => button('周五开庭').elements()).toHaveLength(1)

  for (const path of ['add', 'update']) answerInstead({ path: `/appapi/groupNotepad/${path}`, isLost: true })
  await button('新建记事本').click()
  await field.fill('带上合同')
  await button('保存').click()
  await button('带上合同').click()
  await field.fill('带上原件')
  await button('保存').click()
  await expect.element(button('带上原件')).toBeVisible()
  toasts.queue = [] // an equal toast would not be queued again
  const [{ id }] = sentTo('/appapi/groupNotepad/update')
  answerInstead({ path: `/appapi/groupNotepad/delete/${id}`, isLost: true })
  await button('删除').first().click()
  await button('确定').click()
  await expect.element(button('带上原件')).not.toBeInTheDocument()
  expect(new Set(shownToasts().slice(1))).toEqual(new Set(['新增成功', '操作成功']))
})

test('a change shows at once, even if the list can’t be loaded', async () => {
  await openApp('/notepad', { args: 'g2001' })
  await button('客户不方便接电话的时间：14:00-16:00。').click()
  await field.fill('随时可以打')
  answerInstead({ path: '/appapi/groupNotepad/list', body: envelope(null, 500, '服务繁忙') })
  stubNote('客户不方便接电话的时间：14:00-16:00。', 1)
  await button('保存').click()
  await expect.element(field).not.toBeInTheDocument()
  await button('随时可以打').click()
  await expect.poll(shownToasts).toContain('内容读取失败，请稍后重试')
  await expect.element(field).not.toBeInTheDocument()

  stubNote('随时可以打', 1)
  await button('删除').nth(3).click()
  await button('确定').click()
  await expect.element(button('随时可以打')).not.toBeInTheDocument()
})

test('a colleague’s change is not replaced without confirmation, even by an earlier draft', async () => {
  const updates = () => sentTo('/appapi/groupNotepad/update')
  await openApp('/notepad', { args: 'g2001', before: () => stubNote('周五开庭') })
  await expect.element(button('周五开庭')).toBeVisible()
  stubNote('周五开庭，带合同')
  await button('周五开庭').click()
  await expect.element(field).toHaveValue('周五开庭，带合同')
  await field.fill('周四开庭')
  pop() // closes the editor but keeps the draft, as if the phone killed the app
  stubNote('周五开庭，带原件')
  await button(/^周五开庭/).click()
  await expect.element(field).toHaveValue('周四开庭')
  const conflictDialog = page.getByRole('dialog', { name: '内容已被他人修改' })
  const answer = (name: string) => conflictDialog.getByRole('button', { name }).click()
  await button('保存').click()
  await answer('取消')
  await button('保存').click()
  await expect.element(conflictDialog).toHaveTextContent(/周五开庭，带原件.*周四开庭/)
  // The app ignores a tap so soon after the dialog has opened, because the user can't have read the text yet.
  expect(clickAfter(250, button('替换').element())).toBe(false)
  stubNote('周五开庭，带公章')
  await answer('替换')
  await expect.element(conflictDialog).toHaveTextContent(/周五开庭，带公章.*周四开庭/)
  expect(updates()).toEqual([])
  await answer('替换')
  await expect.element(field).not.toBeInTheDocument()
  expect(updates()).toEqual([{ id: 6021, content: '周四开庭' }])

  await expect.element(button('周五开庭，带公章')).toBeVisible()
  stubNote('周五开庭，改在二楼')
  await button('删除').click()
  await button('确定').click()
  await expect.element(page.getByRole('dialog', { name: '删除记事本' })).toHaveTextContent('改在二楼')
  expect(requests.filter(({ path }) => path.includes('/delete/'))).toEqual([])
  await button('取消').click()

  await button(/^周五开庭/).click()
  await field.fill('周三开庭')
  const body = envelope({ records: [{ id: 6021, content: '周五开庭，已延期' }] })
  const respondLate = answerLater({ path: '/appapi/groupNotepad/list', body, times: 1 })
  await button('保存').click()
  await button('取消').click()
  void respondLate()
  await expect.poll(shownToasts).toContain('内容已被他人修改，请重新操作')

  await button(/^周五开庭/).click()
  await expect.element(field).toBeInTheDocument()
  answerInstead({ path: '/appapi/groupNotepad/list', body: envelope({ records: [] }) })
  await button('保存').click()
  await expect.poll(shownToasts).toContain('该内容已被删除')
  await expect.element(field).toHaveValue('周三开庭')
})

test('a note further down can be edited again after it was saved, even if the list was reloaded meanwhile', async () => {
  await openApp('/notepad', { args: 'g2001' })
  const respond = answerLater({ path: '/appapi/groupNotepad/add' })
  await button('新建记事本').click()
  await field.fill('周五开庭')
  await button('保存').click()
  await button('取消').click()

  await button(/^第15次回访/).click()
  await button('取消').click()
  await button(/^第14次回访/).click()
  await field.fill('已回访')
  await button('保存').click()
  await expect.element(field).not.toBeInTheDocument()
  await waitForResponses('/appapi/groupNotepad/list')
  await button('已回访').click()
  await expect.element(field).toHaveValue('已回访')

  await field.fill('已回访两次')
  await respond()
  await waitForResponses('/appapi/groupNotepad/list')
  await expect.element(button('已回访')).not.toBeInTheDocument()
  await button('保存').click()
  await expect.element(field).not.toBeInTheDocument()
  expect(sentTo('/appapi/groupNotepad/update').at(-1)).toMatchObject({ content: '已回访两次' })
})

test('typed text is discarded only after confirmation', async () => {
  await openApp('/notepad', { args: 'g2001' })
  await button('新建记事本').click()
  await field.fill('未写完')
  for (const leave of [() => userEvent.keyboard('{Escape}'), () => navigator.back()]) {
    await leave()
    await leaveDialog.getByRole('button', { name: '取消' }).click()
    await expect.element(leaveDialog).not.toBeInTheDocument()
  }
  await expect.element(field).toHaveValue('未写完')
  await button('取消').click()
  await leaveDialog.getByRole('button', { name: '确定' }).click()
  await expect.element(field).not.toBeInTheDocument()

  await button('新建记事本').click()
  await expect.element(field).toHaveValue('')
  const respond = answerLater({ path: '/appapi/groupNotepad/add' })
  await field.fill('已在路上')
  await button('保存').click()
  await button('取消').click()
  await expect.element(field).not.toBeInTheDocument()
  await button('新建记事本').click()
  await expect.element(field).toHaveValue('已在路上')
  await respond()
  await expect.element(field).not.toBeInTheDocument()
  await expect.element(button('已在路上')).toBeVisible()
})

test('if the editor is reopened while its note is being saved, it closes once the note is saved', async () => {
  await openApp('/notepad', { args: 'g2002' })
  const send = async (text: string) => {
    const respond = answerLater({ path: '/appapi/groupNotepad/add', times: 1 })
    await button('新建记事本').click()
    await field.fill(text)
    await button('保存').click()
    await button('取消').click()
    await expect.element(field).not.toBeInTheDocument()
    return respond
  }
  const [respondToFirst, respondToSecond] = [await send('周五开庭'), await send('带上合同')]
  void respondToFirst()
  await expect.element(button('周五开庭')).toBeVisible()
  await button('新建记事本').click()
  await expect.element(field).toHaveValue('带上合同')
  await respondToSecond()
  await expect.element(field).not.toBeInTheDocument()
})

test('a note without an id is read-only', async () => {
  const path = '/appapi/groupNotepad/list'
  await openApp('/notepad', { args: 'g2001', before: () => answerInstead({ path, body: envelope({ records: [{ content: '无号' }] }) }) })
  await expect.element(button('无号')).toBeDisabled()
  await expect.element(button('删除')).not.toBeInTheDocument()
  expect(requests.map((request) => request.path)).toEqual([path])
})
