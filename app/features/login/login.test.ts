import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, requests, sentTo, shownToasts, waitUntilLoaded } from '../../../test/app'
import { button } from '../../../test/button'
import { completeSignOut, returnToLogin } from '../../core/account/returnToLogin'
import { StorageManager } from '../../core/account/StorageManager'
import { AgreePrivacy } from '../../core/events'
import { navigator, type PageName } from '../../core/pages/navigator'
import { store } from '../../platform/store'

const passwordPath = '/publicApi/login/password'
const wechatPath = '/publicApi/login/appWechat'
const permissionsPath = '/appapi/appUser/getPermissionList'
const phone = page.getByPlaceholder('请输入手机号')
const password = page.getByPlaceholder('请输入密码')
const dialog = page.getByRole('dialog')
const tap = (name: string) => button(name).click()
const agree = () => page.getByRole('checkbox').click()

/** Opens the login form on a phone where the app has been used before. */
const openForm = (route: PageName = '/login', options = {}) =>
  openApp(route, { user: null, hasAgreed: true, ...options, before: () => (StorageManager.isFirstLaunch = false) })

const expectHome = () => expect.poll(() => navigator.openRouteNames).toEqual(['/'])

test.each([
  ['同意', 1],
  ['不同意', 0],
])('at the first start, "%s" closes the terms for good and opens the login form', async (choice, timesAgreed) => {
  const onAgree = vi.fn()
  onTestFinished(AgreePrivacy.on(onAgree))
  await openApp('/login', { user: null })
  await expect.element(page.getByText('Quillory平台协议规范')).toBeVisible()
  await expect.element(phone).not.toBeInTheDocument()
  await tap(choice)
  await expect.element(phone).toBeVisible()
  expect(onAgree).toHaveBeenCalledTimes(timesAgreed)
  expect(store.get('isFirstLaunch')).toBe(false)
  expect(StorageManager.agreePrivacy).toBeNull()
  await agree()
  expect(onAgree).toHaveBeenCalledTimes(1 + timesAgreed)
})

test('logs in once the phone number, the password and the agreement are given', async () => {
  await openForm()
  await tap('登录')
  await expect.poll(shownToasts).toContain('请输入账号')
  await phone.fill('13800000001')
  await tap('登录')
  await expect.poll(shownToasts).toContain('请输入密码')
  await password.fill('quillory123')
  await tap('登录')
  await dialog.getByRole('button', { name: '同意' }).click()
  await expect.element(page.getByRole('checkbox')).toBeChecked()
  expect(sentTo(passwordPath)).toEqual([])

  requests.length = 0
  const respond = answerLater({ path: permissionsPath })
  vi.useFakeTimers({ toFake: ['setTimeout'] }) // otherwise the app opens without the permissions after 2 seconds
  await tap('登录')
  await expect.poll(() => sentTo(permissionsPath)).toHaveLength(1)
  await respond()
  await expectHome()
  expect(StorageManager.permissionKeys).toContain('sale_workbench')
  expect(sentTo(passwordPath)).toEqual([{ phoneNumber: '13800000001', password: 'quillory123' }])
  const getPaths = () => requests.filter(({ method }) => method !== 'HEAD').map(({ path }) => path)
  expect(getPaths().slice(0, 2)).toEqual([passwordPath, '/publicApi/home/domainList'])
  await expect.poll(getPaths).toContain('/appapi/device/onlineMsg')
  expect(StorageManager.userLoginEntity?.nickname).toBe('陈雨晴')
})

test('if the stored data could not be loaded at the start of the app, loads it before the user is logged in', async () => {
  await openForm()
  vi.spyOn(store, 'isRead').mockReturnValueOnce(false)
  const wasLoggedIn: boolean[] = []
  vi.spyOn(store, 'open').mockImplementationOnce(async () => void wasLoggedIn.push(StorageManager.isLoggedIn))
  await phone.fill('13800000001')
  await password.fill('quillory123')
  await agree()
  await tap('登录')
  await expectHome()
  expect(wasLoggedIn).toEqual([false])
})

test.each([
  ['a wrong password', undefined, '账号或密码错误，请重新输入'],
  ['a server error', { status: 500 }, '服务器异常，请稍后重试'],
  ['a closed account', { body: envelope(null, 401, '账号已停用') }, '账号已停用'],
  ['a response without a token', { body: envelope({ nickname: '陈雨晴' }) }, '登录失败，请重试'],
])('%s shows a message and keeps the typed text', async (_description, response, text) => {
  await openForm()
  if (response) answerInstead({ path: passwordPath, ...response })
  await phone.fill('13800000001')
  await password.fill('quillory')
  await agree()
  await tap('登录')
  await expect.poll(shownToasts).toContain(text)
  await expect.element(phone).toHaveValue('13800000001')
  await expect.element(password).toHaveValue('quillory')
  await tap('显示密码')
  await expect.element(password).toHaveAttribute('type', 'text')
})

test('a login that ends while the app is opening does not open the home page', async () => {
  await openForm()
  const respond = answerLater({ path: permissionsPath })
  await phone.fill('13800000001')
  await password.fill('quillory123')
  await agree()
  await tap('登录')
  await expect.poll(() => sentTo(permissionsPath)).toHaveLength(1)
  returnToLogin()
  await respond()
  await waitUntilLoaded()
  expect(navigator.openRouteNames).toEqual(['/login'])
})

test('a late response is ignored after the user has switched to another login page', async () => {
  await openForm()
  const respond = answerLater({ path: passwordPath })
  await phone.fill('13800000001')
  await password.fill('quillory123')
  await agree()
  await tap('登录')
  await tap('验证码登录')
  await respond()
  expect(navigator.openRouteNames).toEqual(['/phoneLogin'])
  expect(StorageManager.isLoggedIn).toBe(false)
})

test('an empty phone field offers the earlier accounts', async () => {
  await openForm()
  await phone.click()
  await page.getByText('选择需要登录的账号').click()
  await button(/周志强/).click()
  await expect.element(phone).toHaveValue('13800000002')
  await expect.element(page.getByLabelText('登录历史')).not.toBeInTheDocument()
})

test('logs in with an SMS code, and keeps the phone number typed on the password page', async () => {
  await openForm()
  await phone.fill('13800000004')
  await tap('验证码登录')
  await expect.element(page.getByText('密码登录')).toBeVisible()
  await expect.element(phone).toHaveValue('13800000004')
  await tap('获取验证码')
  await dialog.getByRole('button', { name: '同意' }).click()
  await expect.element(page.getByText('s后重试')).toBeVisible()
  await page.getByPlaceholder('请输入验证码').fill('246810')
  await tap('登录')
  await expectHome()
  expect(sentTo('/publicApi/login/smsCode')).toEqual([{ phoneNumber: '13800000004', smsCode: '246810', deviceImei: null }])
})

test('the SMS login page asks again for a refused consent to the privacy policy', async () => {
  await openForm('/phoneLogin', { hasAgreed: false })
  const onAgree = vi.fn()
  onTestFinished(AgreePrivacy.on(onAgree))
  await tap('同意并继续使用')
  await expect.element(dialog).not.toBeInTheDocument()
  expect(onAgree).toHaveBeenCalledOnce()
})

const allowWechat = () => page.getByRole('dialog', { name: '模拟微信登录' }).getByRole('button', { name: '同意' }).click()

test('a WeChat account has to be bound to a phone number only once, and then logs in directly', async () => {
  await openForm()
  await tap('微信登录')
  await dialog.getByRole('button', { name: '同意' }).click()
  await allowWechat()
  await expect.poll(shownToasts).toContain('请先绑定手机号')
  const { loginCode } = sentTo(wechatPath)[0]
  expect(sentTo(wechatPath)).toEqual([
    { loginCode, accessToken: null, phoneNumber: '', password: '', invitationCode: '', registerChannel: '1' },
  ])

  await expect.element(button('确定')).toBeDisabled()
  await page.getByRole('textbox', { name: '请输入手机号' }).fill('13800000003')
  await page.getByRole('tab', { name: '验证码绑定' }).click()
  await page.getByPlaceholder('请输入验证码').fill('000000')
  await page.getByRole('tab', { name: '密码绑定' }).click()
  await page.getByRole('textbox', { name: '请输入密码' }).fill('quillory123')
  await tap('确定')
  await expectHome()
  expect(sentTo(wechatPath)[1]).toEqual({
    loginCode,
    accessToken: '',
    phoneNumber: '13800000003',
    password: 'quillory123',
    smsCode: null,
  })

  completeSignOut()
  await agree()
  await tap('微信登录')
  await allowWechat()
  await expectHome()
  expect(sentTo(wechatPath)[2]).toMatchObject({ loginCode: expect.stringMatching(/./), accessToken: null })
})

async function bindPhoneRefusedWith(code: number) {
  await openForm('/wechatBindPhone', { args: 'code-1' })
  answerInstead({ path: wechatPath, body: envelope(null, code, '暂时无法绑定'), times: 1 })
  await phone.fill('13800000003')
  await password.fill('quillory123')
  await tap('确定')
  await expect.poll(shownToasts).toContain('暂时无法绑定')
}

test('keeps the typed phone number if it is already bound to another WeChat account', async () => {
  await bindPhoneRefusedWith(423)
  await page.getByRole('dialog', { name: '温馨提示' }).getByRole('button', { name: '确定' }).click()
  await expect.element(phone).toHaveValue('13800000003')
})

test('an expired WeChat authorisation is renewed, and the login continues', async () => {
  await bindPhoneRefusedWith(424)
  await page.getByRole('dialog', { name: '模拟微信登录' }).getByRole('button').first().click()
  await expectHome()
  expect(sentTo(wechatPath)[1]).toMatchObject({ phoneNumber: '13800000003', loginCode: expect.not.stringMatching(/^code-1$/) })
})
