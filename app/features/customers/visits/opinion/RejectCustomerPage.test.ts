import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, refuseOnce, sentTo, shownToasts } from '../../../../../test/app'
import { button } from '../../../../../test/button'
import { navigator, pop, pushNamed } from '../../../../core/pages/navigator'

const data = { id: 8001 }

test.each([
  { title: '驳回', args: { data, isReject: true }, path: '/appapi/outboundApply/updateStatus' },
  { title: '结束外访', args: { data }, path: '/appapi/outboundApply/updateFinish' },
])('$title: sends the opinion, and keeps it if sending fails', async ({ title, args, path }) => {
  await openApp('/intendedCustomers')
  const outcome = pushNamed('/rejectCustomer', { args })
  await expect.element(page.getByRole('heading', { name: title })).toBeVisible()
  const opinion = page.getByPlaceholder('请输入审批意见')
  await opinion.fill('第一行\n第二行')
  pop()
  expect(await outcome).toBeUndefined()

  const secondOutcome = pushNamed('/rejectCustomer', { args })
  await expect.element(opinion.last()).toHaveValue('第一行\n第二行')
  refuseOnce(path, '服务繁忙')
  await button('确定').click()
  await expect.poll(shownToasts).toContain('服务繁忙')
  answerInstead({ path, body: envelope(null), times: 1 })
  await button('确定').click()
  expect(await secondOutcome).toBe(true)
  const expectedParams = { id: 8001, status: 1, remark: '第一行\n第二行' }
  expect(sentTo(path)).toEqual([expectedParams, expectedParams])

  void pushNamed('/rejectCustomer', { args })
  await expect.element(opinion.last()).toHaveValue('')
  expect(navigator.openRouteNames).toHaveLength(2)
})
