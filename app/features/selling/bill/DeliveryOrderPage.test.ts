import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, refuseOnce, sentTo, shownToasts, waitUntilLoaded } from '../../../../test/app'
import { bottomTab, button } from '../../../../test/button'
import { pop } from '../../../core/pages/navigator'
import { files } from '../../../platform/files'
import { permissions } from '../../../platform/permissions'
import { pickers } from '../../../platform/pickers'
import { wait } from '../../../platform/wait'

const [openPath, upgradePath, uploadPath] = ['/appapi/goodsVip/openVip', '/appapi/goodsVip/upgradeVip', '/appapi/upload/ossSing']
const accountsPath = '/appapi/agent/selectSimpleList'
const goodsPath = '/appapi/goodsVip/newVipGoodsList'

beforeEach(() => void vi.spyOn(permissions, 'request').mockResolvedValue('granted'))

async function openForm(tab: '新建提单' | '会员升级') {
  const { people } = await openApp('/', { user: '周志强' })
  await bottomTab('提单').click()
  await page.getByRole('tab', { name: tab }).click()
  const form = page.getByRole('tabpanel', { name: tab })
  const member = people.customers.find(({ memberships }) => memberships.some(({ endDate, vipType }) => vipType === 1 && endDate))!
  return {
    form,
    member,
    other: people.customers.find((customer) => customer !== member)!,
    field: (hint: string) => form.getByPlaceholder(hint, { exact: true }),
  }
}
type Form = Awaited<ReturnType<typeof openForm>>

async function choose({ field }: Form, hint: string, option?: string) {
  await field(hint).click()
  if (option) await page.getByRole('spinbutton').getByText(option).click()
  await button('确认').click()
  await expect.element(field(hint)).not.toHaveValue('')
}

async function addContract({ form }: Form) {
  await form.getByText('新建分组').click()
  await button('确认').click()
  await files.write('/temp/合同.png', '合同')
  vi.spyOn(pickers, 'imageGrid').mockResolvedValue([{ path: '/temp/合同.png', name: '合同.png', size: 1, mime: '', kind: 'image' }])
  await form.getByText('添加图片').click()
  await button('相册').click()
}

/** Fills in a sale whose payment the head office collects, except for the vouchers. */
async function fillInDirectSale(openedForm: Form) {
  const { form, member, field } = openedForm
  await field('请输入手机号').fill(member.mobile)
  await expect.element(field('请选择主体')).toHaveValue(member.name)
  await choose(openedForm, '请选择业务员')
  await choose(openedForm, '请选择产品线', '平台直营')
  await choose(openedForm, '请选择购买的VIP年限')
  await field('请输入金额').fill('50000')
  await form.getByText('总部收款').click()
}

async function addVouchers({ form }: Form, ...names: string[]) {
  const picked = names.map((name) => ({ path: `/temp/${name}`, name, size: 1, mime: '', kind: 'image' as const }))
  for (const { path, name } of picked) await files.write(path, name)
  vi.spyOn(pickers, 'imageGrid').mockResolvedValue(picked)
  await form.getByText('添加凭证').click()
}

test('submits a sale only once after a lost response, and then shows the list of sales and an empty form', async () => {
  const openedForm = await openForm('新建提单')
  const { form, member, field } = openedForm
  await field('请输入手机号').fill(member.mobile)
  await expect.element(field('请选择主体')).toHaveValue(member.name)
  await choose(openedForm, '请选择业务员')
  await choose(openedForm, '请选择产品线')
  await choose(openedForm, '请选择购买的VIP年限', '标准版1年')
  await field('请输入金额').fill('5000')
  await expect.element(field('提单费')).toHaveValue('1750.00')
  await expect.element(form.getByText(/平台将于实际成交金额的 35.0% 收取提单费/)).toBeVisible()
  await form.getByText('赠送他人').click()

  await addContract(openedForm)
  answerInstead({ path: openPath, isLost: true, times: 1 })
  await button('确认开通').click()
  await expect.poll(() => sentTo(openPath)).toHaveLength(1)
  await waitUntilLoaded()
  await button('确认开通').click()
  await expect.element(page.getByRole('tabpanel', { name: '待审核' }).getByText(member.name).first()).toBeVisible()
  expect(sentTo(openPath).at(-1)).toMatchObject({
    mobile: member.mobile,
    uid: member.id,
    practicalMoney: '5000',
    giveType: '2',
    productLineType: '1',
    files: [{ groupName: '服务合同', files: [{ fileUrl: expect.stringContaining('/attachments/28/') }] }],
  })
  pop()
  for (const hint of ['请输入手机号', '请选择产品线', '请输入金额']) await expect.element(field(hint)).toHaveValue('')
  await expect.element(form.getByText('服务合同')).not.toBeInTheDocument()
})

test('marks a missing field, and does not scroll away while the user fills it in', async () => {
  const { form, member, field } = await openForm('会员升级')
  await field('请输入手机号').click()
  await page.getByRole('tab', { name: '新建提单' }).click()
  const openingForm = page.getByRole('tabpanel', { name: '新建提单' })
  const [mobile, contracts] = [openingForm.getByPlaceholder('请输入手机号'), openingForm.getByText('合同资料')]
  await button('确认开通').click()
  await expect.element(mobile).toBeInvalid()
  await mobile.fill(member.mobile)
  await expect.element(openingForm.getByPlaceholder('请选择主体')).toHaveValue(member.name)
  await wait(400) // the page would have scrolled by now
  await expect.element(mobile).toBeInViewport()
  await expect.element(mobile).toBeValid()
  await expect.element(form).not.toBeInViewport()

  await button('确认开通').click()
  await expect.element(contracts).toBeInViewport()
})

test('a customer without a membership can’t be upgraded', async () => {
  const { form, field } = await openForm('会员升级')
  answerInstead({ path: accountsPath, body: envelope([{ id: 1, nickname: '新客户', vipRecordList: [] }]) })
  await field('请输入手机号').fill('13000000000')
  await expect.element(form.getByText('该客户没有会员，不能升级')).toBeVisible()
  await button('确认开通').click()
  await expect.poll(shownToasts).toEqual(['该客户没有会员，不能升级'])
})

test('sends an upgrade only with all files, and with the fee for the current amount', async () => {
  const openedForm = await openForm('会员升级')
  const { form, member, field } = openedForm
  await field('请输入手机号').fill(member.mobile)
  const membership = form.getByRole('button', { name: /^体验版/ })
  await membership.click()
  await expect.poll(() => getComputedStyle(membership.element(), '::after').boxShadow).toContain('6px')
  await choose(openedForm, '请选择业务员')
  await choose(openedForm, '请选择产品线')
  await choose(openedForm, '请选择购买的VIP年限')
  for (let time = 0; time < 2; time++) refuseOnce(uploadPath, '服务繁忙')
  await addContract(openedForm)
  await expect.element(form.getByText('上传失败')).toBeVisible()
  await field('请输入金额').fill('3000')
  await button('确认开通').click()
  await expect.poll(shownToasts).toContain('文件未上传完，尚未提交')
  await field('请输入金额').fill('1')
  await button('确认开通').click()
  await expect.element(form.getByText('不支持升级该套餐，如需升级请联系业管')).toBeVisible()

  const changedFee = { path: '/appapi/goodsVip/calculateMoney', body: envelope({ billLadingMoney: 1 }) } // the fee falls each day
  const respond = answerLater({ ...changedFee, times: 1 })
  await field('请输入金额').fill('4000')
  await button('确认开通').click()
  await respond()
  await expect.poll(shownToasts).toContain('提单费有变化，请核对后重新提交')
  await expect.element(field('提单费')).not.toHaveValue('1.0')
  answerInstead(changedFee)
  answerInstead({ path: upgradePath, isLost: true, times: 1 })
  await button('确认开通').click()
  await expect.poll(() => sentTo(upgradePath)).toHaveLength(2)
  await waitUntilLoaded()
  await button('确认开通').click()
  await expect.poll(() => sentTo(upgradePath)).toHaveLength(3)
  const [, lostRequest, repeatedRequest] = sentTo(upgradePath)
  expect(repeatedRequest).toEqual(lostRequest)
  await expect.element(page.getByRole('tabpanel', { name: '待审核' }).getByText(member.name).first()).toBeVisible()
})

test('an upgrade does not wait for the vouchers of a new membership', async () => {
  const openedForm = await openForm('新建提单')
  await fillInDirectSale(openedForm)
  await addContract(openedForm)
  await expect.poll(() => sentTo(uploadPath)).toHaveLength(1)
  answerInstead({ path: uploadPath, body: envelope(null, 500, '服务繁忙') })
  await addVouchers(openedForm, '回单.png')
  await page.getByRole('tab', { name: '会员升级' }).click()
  const form = page.getByRole('tabpanel', { name: '会员升级' })
  await form.getByRole('button', { name: /^体验版/ }).click()
  await choose({ ...openedForm, form, field: (hint) => form.getByPlaceholder(hint, { exact: true }) }, '请选择购买的VIP年限')
  await button('确认开通').click()
  await expect.poll(() => sentTo(upgradePath)).toHaveLength(1)
})

test('a voucher that can’t be uploaded prevents submitting only while the form shows it', async () => {
  const openedForm = await openForm('新建提单')
  const { form } = openedForm
  await fillInDirectSale(openedForm)
  await addVouchers(openedForm, '转账.png')
  await expect.poll(() => sentTo(uploadPath)).toHaveLength(1)
  answerInstead({ path: uploadPath, body: envelope(null, 500, '服务繁忙') })
  await addVouchers(openedForm, '回单.png')
  await button('确认开通').click()
  await expect.poll(shownToasts).toContain('文件未上传完，尚未提交')
  const failedUpload = form.getByRole('button', { name: '上传失败' })
  expect(failedUpload.element().parentElement).toContainElement(form.getByRole('button', { name: '查看回单.png' }).element())
  expect(sentTo(openPath)).toEqual([])

  await form.getByText('总部收款').click()
  await button('确认开通').click()
  await expect.poll(() => sentTo(openPath)).toMatchObject([{ ladingPaymentType: null, paymentVoucherList: [] }])
})

test('hidden vouchers delay no other uploads, and are uploaded when they are shown again', async () => {
  const openedForm = await openForm('新建提单')
  const { form } = openedForm
  await fillInDirectSale(openedForm)
  answerLater({ path: uploadPath, times: 3 }) // the app uploads at most three files at a time
  await addVouchers(openedForm, '1.png', '2.png', '3.png', '4.png')
  await expect.poll(() => sentTo(uploadPath)).toHaveLength(3)
  await form.getByText('总部收款').click()
  await addContract(openedForm)
  await expect.poll(() => sentTo(uploadPath)).toHaveLength(4)
  await form.getByText('总部收款').click()
  await expect.poll(() => sentTo(uploadPath)).toHaveLength(8)
  await button('确认开通').click()
  await expect.poll(() => sentTo(openPath)[0]?.paymentVoucherList).toHaveLength(4)
  await expect.poll(shownToasts).toEqual(['提单成功'])
})

test('offers only packages of the selected product line, and does not send a package that is no longer available', async () => {
  const openedForm = await openForm('新建提单')
  const { member, field } = openedForm
  await choose(openedForm, '请选择产品线', '个人法律顾问')
  const respond = answerLater({ path: goodsPath, times: 2 })
  for (const mobile of ['1', member.mobile]) {
    await field('请输入手机号').fill(member.mobile)
    await expect.element(field('请选择主体')).toHaveValue(member.name)
    await field('请选择购买的VIP年限').click()
    await field('请输入手机号').fill(mobile)
  }
  await choose(openedForm, '请选择产品线', '专利申请')
  await choose(openedForm, '请选择产品线', '诉讼代理')
  await respond()
  expect(shownToasts()).toEqual([])
  const packages = page.getByRole('spinbutton')
  await expect.element(packages).toHaveTextContent('诉讼代理标准版')
  await expect.element(packages).not.toHaveTextContent('个人法律顾问')
  await button('确认').click()

  await choose(openedForm, '请选择业务员')
  await field('请输入金额').fill('5000')
  await addContract(openedForm)
  const respondWithoutGoods = answerLater({ path: goodsPath, body: envelope([]), times: 1 })
  await field('请输入手机号').fill('1')
  await field('请输入手机号').fill(member.mobile)
  await expect.element(field('请选择主体')).toHaveValue(member.name)
  await button('确认开通').click()
  await wait(1000) // until all other responses have arrived
  await respondWithoutGoods()
  await expect.poll(shownToasts).toContain('请选择vip套餐')
  expect(sentTo(openPath)).toEqual([])

  await field('请输入手机号').fill('1')
  await field('请输入手机号').fill(member.mobile)
  await choose(openedForm, '请选择购买的VIP年限')
  refuseOnce(openPath, '套餐已下架')
  answerInstead({ path: goodsPath, body: envelope([]) })
  await button('确认开通').click()
  await expect.element(field('请选择购买的VIP年限')).toHaveValue('')
})

test('ignores a late response for an earlier phone number, and clears a selected product line that has no packages', async () => {
  const openedForm = await openForm('新建提单')
  const { form, member, other, field } = openedForm
  const respond = answerLater({ path: accountsPath, times: 1 })
  await field('请输入手机号').fill(member.mobile)
  await expect.poll(() => form.getByText('正在查询…').query()).not.toBeNull()
  await field('请输入手机号').fill(other.mobile)
  await expect.element(field('请选择主体')).toHaveValue(other.name)
  await respond()
  await expect.element(field('请选择主体')).toHaveValue(other.name)

  await field('请选择产品线').click()
  await page.getByRole('spinbutton').getByText('专利申请').click()
  await button('确认').click()
  await expect.poll(shownToasts).toContain('没有该产品线的套餐')
  await expect.element(field('请选择产品线')).toHaveValue('')

  await field('请输入手机号').fill('13000000000')
  await expect.element(form.getByText('该手机未注册账号')).toBeVisible()
  refuseOnce(accountsPath, '服务繁忙')
  await field('请输入手机号').fill(member.mobile)
  await form.getByText('查询失败，点击重试').click()
  await expect.element(field('请选择主体')).toHaveValue(member.name)

  refuseOnce(accountsPath, '服务繁忙')
  await field('请输入手机号').fill(other.mobile)
  await expect.element(form.getByText('查询失败，点击重试')).toBeVisible()
  window.dispatchEvent(new Event('online'))
  await expect.element(field('请选择主体')).toHaveValue(other.name)
})

test('disables the goods and the contracts after a change of the phone number, until the new customer is known', async () => {
  const { member, other, field } = await openForm('新建提单')
  await field('请输入手机号').fill(member.mobile)
  await expect.element(field('请选择主体')).toHaveValue(member.name)
  const isInert = () => field('请输入金额').element().closest('[inert]') !== null
  expect(isInert()).toBe(false)
  await field('请输入手机号').fill('')
  await expect.poll(isInert).toBe(true)
  const respond = answerLater({ path: accountsPath, times: 1 })
  await field('请输入手机号').fill(other.mobile)
  expect(isInert()).toBe(true)
  await respond()
  await expect.poll(isInert).toBe(false)
})
