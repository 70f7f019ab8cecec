import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { pop, pushNamed } from '../../../core/pages/navigator'
import { membersPath } from './membersPath'

test('a saved remark is returned to the opener, and a colleague’s remark is not replaced without confirmation', async () => {
  const { people } = await openApp('/searchCustomers')
  const group = people.groups.find(({ memberIds }) => memberIds.includes('u1003'))!
  const openRemark = (remark: string) => pushNamed('/groupRemark', { args: { groupId: group.groupId, remark } })
  void openRemark('旧备注')
  const remarkField = page.getByPlaceholder('备注')
  await remarkField.clear()
  const confirmButton = button('确定')
  await confirmButton.click()
  await expect.poll(shownToasts).toContain('请输入备注')
  await remarkField.fill(' 重点客户')
  pop()
  const pageResult = openRemark('下周续约')
  await expect.element(remarkField).toHaveValue(' 重点客户')
  answerInstead({ path: '/appapi/chatRemark/saveRemark', isLost: true, times: 2 })
  const path = membersPath(group.groupId)
  answerInstead({ path, status: 500, times: 2 })
  // The latest `answerInstead` applies first, so the app gets this response before the failures.
  answerInstead({ path, body: envelope([{ remark: '旧备注' }]), times: 1 })
  await confirmButton.click()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  for (const [colleagueRemark, expectedText, answer] of [
    ['下周续约', /下周续约.*重点客户/, '取消'],
    ['', /（空）.*重点客户/, '替换'],
  ] as const) {
    group.remark = colleagueRemark
    await confirmButton.click()
    await expect.element(page.getByRole('dialog')).toHaveTextContent(expectedText)
    expect(group.remark).toBe(colleagueRemark)
    await button(answer).click()
  }
  expect(await pageResult).toBe(' 重点客户')
  expect(group.remark).toBe(' 重点客户')
})
