import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, sentTo, waitUntilLoaded } from '../../../test/app'
import { button } from '../../../test/button'
import { navigator } from '../../core/pages/navigator'
import { bind } from '../fields/bind'
import { LoginHistoryWidget } from './LoginHistoryWidget'
import { VerificationCodeTextField } from './VerificationCodeTextField'

const codePath = '/publicApi/login/sendSmsCode'

async function showCodeField({ phone = '13800000001', agreed = true } = {}) {
  await openApp('/searchCustomers', { user: null })
  const login = observable({ phone, agreed, code: '' })
  const Field = observer(() => (
    <VerificationCodeTextField {...bind(login, 'code')} phone={login.phone} agreed={login.agreed} onAgreed={() => (login.agreed = true)} />
  ))
  navigator.show(<Field />)
  return login
}

test('requests only one verification code per minute', async () => {
  await showCodeField()
  const start = Date.now()
  const clock = vi.spyOn(Date, 'now').mockReturnValue(start)
  await button('获取验证码').click()
  await expect.element(button('60s后重试')).toBeVisible()
  await button('60s后重试').click()
  expect(sentTo(codePath)).toEqual([{ phoneNumber: '13800000001', path: '/mobileLogin', smsBizType: '0' }])

  clock.mockReturnValue(start + 59_000)
  await expect.element(button('1s后重试')).toBeVisible()
  clock.mockReturnValue(start + 60_000)
  await button('重新获取').click()
  await expect.element(button('60s后重试')).toBeVisible()
  expect(sentTo(codePath)).toHaveLength(2)
})

test('asks to accept the agreement before it sends a code', async () => {
  const login = await showCodeField({ agreed: false })
  await button('获取验证码').click()
  await button('取消').click()
  expect(login.agreed).toBe(false)
  expect(sentTo(codePath)).toEqual([])
  await button('获取验证码').click()
  await button('同意').click()
  await expect.element(button('60s后重试')).toBeVisible()
  expect(login.agreed).toBe(true)

  login.agreed = false
  await button(/后重试/).click()
  await button('同意').click()
  expect(login.agreed).toBe(true)
  await waitUntilLoaded()
  expect(sentTo(codePath)).toHaveLength(1)
})

test.each([
  ['a missing phone number', { phone: '' }, undefined, '请输入手机号'],
  ['a failure with a message', {}, envelope(null, 500, '发送过于频繁'), '发送过于频繁'],
  ['a failure without a message', {}, '{"code":500}', '发送失败'],
])('shows a message but no countdown after %s', async (_, login, body, message) => {
  await showCodeField(login)
  if (body) answerInstead({ path: codePath, body })
  await button('获取验证码').click()
  await expect.element(page.getByText(message)).toBeVisible()
  await expect.element(button('获取验证码')).toBeVisible()
})

test('lets the user choose or delete an account of the login history, and hides an empty history', async () => {
  const { people } = await openApp('/searchCustomers', { user: null })
  const [firstUser, ...otherUsers] = people.users.slice(0, 3)
  const pick = vi.fn()
  navigator.show(<LoginHistoryWidget onPick={pick} />)
  const panel = page.getByRole('region', { name: '登录历史' })
  await panel.getByText('编辑').click()
  await panel.getByText(firstUser!.mobile).click()
  expect(pick).toHaveBeenCalledWith(firstUser!.mobile)

  answerInstead({ path: '/publicApi/login/removeHistory', body: '{"code":500}', times: 1 })
  await button(`删除${firstUser!.nickname}`).click()
  await expect.element(page.getByText('请求失败')).toBeVisible()
  await expect.element(panel.getByText(firstUser!.mobile)).toBeVisible()
  for (const user of [firstUser!, ...otherUsers]) await button(`删除${user.nickname}`).click()
  await expect.element(panel).not.toBeInTheDocument()
  expect(sentTo('/publicApi/login/removeHistory').at(-1)).toEqual({ mobile: otherUsers.at(-1)!.mobile })
})
