import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { pop, pushNamed } from '../../../core/pages/navigator'
import { membersPath } from './membersPath'

test('a saved remark is returned to the opener, and a colleague’s remark is not replaced without confirmation', async () => {
  const { people } = await openApp('/searchCustomers')
  const group = people.groups.find(({ memberIds }) => memberIds.includes('u1003'))!
  const open = (remark: string) => pushNamed('/groupRemark', { args: { groupId: group.groupId, remark } })
  void open('旧备注')
  const field = page.getByPlaceholder('备注')
  await field.clear()
  const sure = button('确定')
  await sure.click()
  await expect.poll(shownToasts).toContain('请输入备注')
  await field.fill(' 重点客户')
  pop()
  const closed = open('下周续约')
  await expect.element(field).toHaveValue(' 重点客户')
  answerInstead({ path: '/appapi/chatRemark/saveRemark', isLost: true, times: 2 })
  const path = membersPath(group.groupId)
  answerInstead({ path, status: 500, times: 2 })
  answerInstead({ path, body: envelope([{ remark: '旧备注' }]), times: 1 }) // this response is used first
  await sure.click()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  for (const [theirs, shown, answer] of [
    ['下周续约', /下周续约.*重点客户/, '取消'],
    ['', /（空）.*重点客户/, '替换'],
  ] as const) {
    group.remark = theirs
    await sure.click()
    await expect.element(page.getByRole('dialog')).toHaveTextContent(shown)
    expect(group.remark).toBe(theirs)
    await button(answer).click()
  }
  expect(await closed).toBe(' 重点客户')
  expect(group.remark).toBe(' 重点客户')
})
