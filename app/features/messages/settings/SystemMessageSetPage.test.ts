import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, openApp, openPage, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { QLYAppLifecycleState } from '../../../core/events'
import { navigator } from '../../../core/pages/navigator'
import { permissions } from '../../../platform/permissions'

const savePath = '/appapi/systemUserConfig/save'
const toggle = (name: string) => page.getByRole('switch', { name })

test('a switch changes once its value is saved, even if the response is lost', async () => {
  await openApp('/systemMessageSet')
  const module = button('客户')
  await module.click()
  await expect.element(page.getByRole('heading', { name: '客户通知' })).toBeVisible()
  refuseOnce(savePath, '系统繁忙')
  await toggle('新客户').click()
  await expect.poll(shownToasts).toContain('系统繁忙')
  await expect.element(toggle('新客户')).toBeChecked()
  await toggle('新客户').click()
  await expect.element(toggle('新客户')).not.toBeChecked()

  navigator.back()
  await module.click()
  await expect.element(toggle('新客户')).not.toBeChecked()
  answerInstead({ path: savePath, isLost: true, times: 1 })
  await toggle('新客户').click()
  await expect.element(toggle('新客户')).toBeChecked()
  expect(shownToasts().at(-1)).toBe('修改成功')
  expect(sentTo(savePath)).toEqual([0, 0, 1].map((enablePush) => ({ bizType: 32, enablePush })))

  const respond = answerLater({ path: savePath, times: 1 })
  await toggle('新客户').click()
  await openPage('/systemMessageSet')
  await module.click()
  await expect.element(toggle('新客户')).toBeChecked()
  await respond()
  await expect.element(toggle('新客户')).not.toBeChecked()
})

test('a message type that has never been set is off until the user switches it on', async () => {
  await openApp('/systemMessageSetDetail', {
    args: { moduleName: null, bizList: [{ bizName: '订单通知', bizValue: 41, enablePush: null }] },
  })
  await expect.element(page.getByRole('heading', { name: '消息通知' })).toBeVisible()
  await toggle('订单通知').click()
  await expect.element(toggle('订单通知')).toBeChecked()
  expect(sentTo(savePath)).toEqual([{ bizType: 41, enablePush: 1 }])
})

test('asks for permission to notify if possible, and notices changes in the phone’s settings', async () => {
  const status = vi.spyOn(permissions, 'status').mockResolvedValue('denied')
  const request = vi.spyOn(permissions, 'request').mockResolvedValue('permanentlyDenied')
  const openAppSettings = vi.spyOn(permissions, 'openAppSettings').mockResolvedValue()
  await openApp('/systemMessageSet')
  await button(/去开启/).click()
  await expect.poll(() => request).toHaveBeenCalledExactlyOnceWith('notification')
  expect(openAppSettings).not.toHaveBeenCalled()
  status.mockResolvedValue('permanentlyDenied')
  await button(/去开启/).click()
  await expect.poll(() => openAppSettings).toHaveBeenCalledOnce()
  status.mockResolvedValue('granted')
  QLYAppLifecycleState.fire('resumed')
  await expect.element(page.getByText('如需关闭请前往手机系统通知')).toBeVisible()
  await expect.element(button(/去开启/)).not.toBeInTheDocument()
})
