import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import type { World } from '../../../../../stand-in/World'
import { answerInstead, answerLater, envelope, openApp, refuseOnce, sentTo, shownToasts } from '../../../../../test/app'
import { button } from '../../../../../test/button'
import { StorageManager } from '../../../../core/account/StorageManager'
import { navigator, pop, pushOffAllNamed } from '../../../../core/pages/navigator'
import { domains } from '../../../../core/requests/domains'
import { UserLoginEntity } from '../../../../records/user'

const listPath = '/appapi/outboundApply/list'
const list = (name: string) => page.getByRole('tabpanel', { name })
const openTab = (name: string) => page.getByRole('tab', { name }).click()

/** Logs in another user on the same phone, and opens the visits. */
async function logInAs(name: string, { people, sessions }: World) {
  const user = people.users.find(({ nickname }) => nickname === name)!
  const token = `token-${user.userId}`
  sessions.set(token, user)
  await StorageManager.setUserDetails(UserLoginEntity.create({ ...user, token }))
  pushOffAllNamed('/externalTask')
}

test('a visit is requested, assigned and finished by three different users', async () => {
  const world = await openApp('/externalTask', { user: '陈雨晴' })
  const waitingVisits = list('待分配').getByRole('article')
  await expect.element(waitingVisits.first()).toHaveTextContent('发起人：陈雨晴')
  await expect.element(button('分配')).not.toBeInTheDocument()
  const name = /客户名称：(.+?)待分配/.exec(waitingVisits.first().element().textContent)![1]!

  await logInAs('林建国', world)
  const visit = page.getByRole('article').filter({ hasText: `客户名称：${name}` })
  refuseOnce('/appapi/outboundApply/details', '服务繁忙')
  await visit.getByRole('button', { name: '分配' }).click()
  await button('展开').click()
  await button('获取失败，点击重试').click()
  await expect.element(page.getByText('客户名称', { exact: true })).toBeVisible()
  await button('确定').click()
  await expect.poll(shownToasts).toContain('请选择外访经理')
  await page.getByPlaceholder('请选择').click()
  await button('确认').click()
  answerInstead({ path: '/appapi/outboundApply/updateStatus', isLost: true, times: 1 })
  await button('确定').click()
  const id = expect.any(Number)
  await expect.poll(() => sentTo('/appapi/outboundApply/updateStatus')).toEqual([{ id, status: 2, outboundSuid: 1002, followPer: '' }])
  await expect.element(button('按时间筛选')).toBeVisible()
  await expect.element(visit).not.toBeInTheDocument()

  await logInAs('周志强', world)
  await openTab('外访中')
  await expect.element(visit).toHaveTextContent('发起人：陈雨晴外访经理：周志强')
  await visit.getByRole('button', { name: '成功签约' }).click()
  await button('取消').click()
  await visit.getByRole('button', { name: '成功签约' }).click()
  await button('确定').click()
  await expect.poll(() => sentTo('/appapi/outboundApply/updateFinish')).toEqual([{ id, status: 3 }])
  await expect.element(visit).not.toBeInTheDocument()

  await logInAs('陈雨晴', world)
  await openTab('外访结束')
  await expect.element(visit).toHaveTextContent(/成功签约.+发起人：陈雨晴外访经理：周志强随访人员：$/)
  const { status, memberships } = world.people.customers.find((customer) => customer.name === name)!
  expect([status, memberships], 'nothing is sold before a bill is accepted').toEqual(['1', []])
})

test('loads each tab by its statuses, and filters all tabs by date', async () => {
  await openApp('/externalTask', { args: 1 })
  await expect.element(list('外访中').getByRole('article').first()).toBeVisible()
  const expectedParams = { clientMobile: null, pageSize: 10, pageNum: 1, statusAs: '2', clientName: null, beginTime: '', endTime: '' }
  expect(sentTo(listPath)).toEqual([expectedParams])

  await button('按时间筛选').click()
  await page.getByPlaceholder('开始时间').click()
  await button('确认').click()
  refuseOnce(listPath, '服务繁忙')
  await button('确定').click()
  await button('获取失败，点击重试').click()
  const beginTime = expect.stringMatching(/^\d{4}-\d\d-\d\d$/)
  await expect.poll(() => sentTo(listPath).slice(1)).toEqual([1, 2].map(() => ({ ...expectedParams, beginTime })))

  answerInstead({ path: listPath, body: envelope({ records: [{ id: 1, agentNickname: '迟到' }] }), delayMs: 400, times: 1 })
  await openTab('外访结束')
  await openTab('待分配')
  await expect
    .poll(() =>
      sentTo(listPath)
        .slice(3)
        .map(({ statusAs }) => statusAs),
    )
    .toEqual(['1,3', '0'])
  await expect.element(list('外访结束').getByText('迟到')).toBeInTheDocument()
  await expect.element(list('待分配').getByText('迟到')).not.toBeInTheDocument()

  await button('按时间筛选').click()
  await button('重置').click()
  await expect.poll(() => sentTo(listPath).at(-1)).toEqual({ ...expectedParams, statusAs: '0' })
})

const visitWithAllButtons = { clientName: '王芳', allowDistBtn: '0', allowFinishBtn: '0', allowSignBtn: '0' }
test.each([
  { tab: 0, visit: visitWithAllButtons, buttons: ['驳回', '客户详情', '分配'] },
  { tab: 0, visit: { allowDistBtn: '1' }, buttons: ['驳回'] },
  { tab: 1, visit: visitWithAllButtons, buttons: ['客户详情', '结束外访', '成功签约'] },
  { tab: 1, visit: { allowFinishBtn: '1' }, buttons: [] },
  { tab: 2, visit: visitWithAllButtons, buttons: [] },
])('shows the buttons that the back end allows: $buttons', async ({ tab, visit, buttons }) => {
  const body = envelope({ records: [{ id: 1, bidPeice: 5000, ...visit }] })
  await openApp('/externalTask', { args: tab, before: () => answerInstead({ path: listPath, body }) })
  const card = page.getByRole('article')
  await expect.element(card).toHaveTextContent('报价：5000.0')
  expect(
    card
      .getByRole('button')
      .elements()
      .map(({ textContent }) => textContent),
  ).toEqual(buttons)
})

test('refreshes the list only after a visit has changed', async () => {
  await openApp('/externalTask')
  const firstVisit = page.getByRole('article').first()
  await expect.element(firstVisit).toBeVisible()
  domains.h5Domain = null
  await firstVisit.getByRole('button', { name: '客户详情' }).click()
  await expect.poll(shownToasts).toContain('链接有误')

  await firstVisit.getByRole('button', { name: '驳回' }).click()
  await expect.element(page.getByRole('heading', { name: '驳回' })).toBeVisible()
  pop()
  expect(navigator.openRouteNames).toEqual(['/externalTask'])

  await firstVisit.getByRole('button', { name: '驳回' }).click()
  await page.getByPlaceholder('请输入审批意见').fill('地址有误')
  answerInstead({ path: '/appapi/outboundApply/updateStatus', status: 502, times: 1 })
  await button('确定').click()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  expect(sentTo(listPath)).toHaveLength(1)
  answerInstead({ path: '/appapi/outboundApply/updateStatus', isLost: true, times: 1 })
  await button('确定').click()
  await expect.poll(() => sentTo(listPath)).toHaveLength(2)
  await openTab('外访结束')
  await expect.element(list('外访结束').getByRole('article').first()).toHaveTextContent(/已驳回.+发起人：.+地址有误$/)
})

test.each([
  ['rejected the visit', 'rejected'],
  ['assigned another manager', 'visiting'],
] as const)('a failed assignment is reported as failed, even if a colleague has meanwhile %s', async (_, stage) => {
  const { visits, people } = await openApp('/externalTask')
  await button('分配').first().click()
  await page.getByPlaceholder('请选择').click()
  await button('确认').click()
  const manager = people.users.find(({ nickname }) => nickname === '林建国')!
  Object.assign(visits.find(({ stage: oldStage }) => oldStage === 'waiting')!, { stage, manager })
  answerInstead({ path: '/appapi/outboundApply/updateStatus', status: 502, times: 1 })
  await button('确定').click()
  await expect.poll(shownToasts).toEqual(['服务器异常，请稍后重试'])
})

test('a rejected visit leaves the list even if the user has closed the form before the response', async () => {
  await openApp('/externalTask')
  const firstVisit = page.getByRole('article').first()
  await expect.element(firstVisit).toBeVisible()
  const name = /客户名称：.+?待分配/.exec(firstVisit.element().textContent)![0]
  const respond = answerLater({ path: '/appapi/outboundApply/updateStatus' })
  await firstVisit.getByRole('button', { name: '驳回' }).click()
  await page.getByPlaceholder('请输入审批意见').fill('地址有误')
  await button('确定').click()
  pop()
  await expect.element(firstVisit).toHaveTextContent(name)
  await respond()
  await expect.poll(shownToasts).toContain('已驳回')
  await expect.element(firstVisit).not.toHaveTextContent(name)
})
