import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, openApp, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator } from '../../../core/pages/navigator'
import { wait } from '../../../platform/wait'
import { RegionChoice } from './region/RegionChoice'
import { regionText } from './regionText'

const savePath = '/appapi/mallUser/address/save'

test('adds, edits and deletes an address, despite a rejection and lost responses', async () => {
  await openApp('/shippingAddress')
  await button('新增地址').click()
  await button('保存').click()
  expect(shownToasts()).toEqual(['请填写收货人姓名'])
  await page.getByPlaceholder('收货人姓名').fill('李女士')
  await page.getByPlaceholder('收货人手机号').fill('139-0000-7919')
  await page.getByPlaceholder('请选择省/市/区').click()
  await page.getByRole('spinbutton', { name: '省份' }).getByText('河北省').click()
  await page.getByText('唐山市').click()
  await button('确定').click()
  await page.getByPlaceholder('街道门牌、楼层房间号等信息').fill('新华道1号')
  refuseOnce(savePath, '超出配送范围')
  await button('保存').click()
  await expect.poll(shownToasts).toContain('超出配送范围')
  answerInstead({ path: savePath, isLost: true, times: 2 })
  await button('保存').click()
  await expect.element(page.getByText('河北省唐山市路南区新华道1号')).toBeVisible()
  expect(sentTo(savePath).at(-1)).toEqual({
    name: '李女士',
    tel: '13900007919',
    province: '河北省',
    city: '唐山市',
    district: '路南区',
    areaCode: '130202',
    postCode: '130202',
    addressDetail: '新华道1号',
    isDefault: false,
  })

  await button('编辑').first().click()
  await page.getByRole('switch', { name: '设为默认收货地址' }).click()
  await page.getByPlaceholder('收货人姓名').fill('李经理')
  await button('保存').click()
  await expect.element(page.getByText('李经理')).toBeVisible()
  expect(sentTo(savePath).at(-1)).toMatchObject({
    id: expect.any(Number),
    name: '李经理',
    areaCode: '130202',
    isDefault: true,
    isDelete: false,
  })

  answerInstead({ path: `/appapi/mallUser/address/${sentTo(savePath).at(-1).id}`, isLost: true, times: 1 })
  await button('删除').first().click()
  await button('确定').click()
  await expect.element(page.getByText('李经理')).not.toBeInTheDocument()
  expect(shownToasts()).not.toContain('服务器异常，请稍后重试')
})

test('after a lost response, a name can be changed back and then changed again', async () => {
  await openApp('/shippingAddress')
  const nameField = page.getByPlaceholder('收货人姓名')
  const saveName = async (text: string) => {
    await nameField.fill(text)
    await button('保存').click()
  }
  await button('编辑').first().click()
  answerInstead({ path: savePath, isLost: true, times: 1 })
  answerInstead({ path: '/appapi/mallUser/address/queryByUser', status: 500, times: 2 })
  await saveName('李经理')
  await expect.poll(shownToasts).toHaveLength(1)
  await saveName('李女士')
  await expect.element(nameField).not.toBeInTheDocument()
  await button('编辑').first().click()
  await saveName('李经理')
  await expect.element(page.getByText('李经理')).toBeVisible()
})

test('offers to restore an unsaved change until the user discards it', async () => {
  await openApp('/shippingAddress')
  const nameField = page.getByPlaceholder('收货人姓名')
  const restoreQuestion = page.getByText(/^上次的修改还未保存/)
  const openForm = async () => {
    await button('编辑').first().click()
    await expect.element(nameField).toBeInTheDocument()
  }
  await openForm()
  await nameField.fill('李经理')
  navigator.back()
  for (const leave of [navigator.back.bind(navigator), () => button('不用了').click()]) {
    await openForm()
    await expect.element(restoreQuestion).toBeVisible()
    await leave()
    await expect.element(restoreQuestion).not.toBeInTheDocument()
    navigator.back()
  }
  await openForm()
  await wait(100) // the question would have appeared by now
  await expect.element(restoreQuestion).not.toBeInTheDocument()
})

test('the region picker begins at the given district, a new province resets the city and the district, and a municipality is named once', () => {
  const choice = new RegionChoice('440305')
  expect(choice.region).toEqual({ province: '广东省', city: '深圳市', district: '南山区', areaCode: '440305' })
  expect(regionText(choice.region)).toBe('广东省深圳市南山区')
  choice.select(0, 0)
  expect(choice.region.areaCode).toBe('110101')
  expect(regionText(choice.region)).toBe('北京市东城区')
  expect(new RegionChoice('999999').region.areaCode).toBe('110101')
})
