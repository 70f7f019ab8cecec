import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { openApp } from '../../../test/app'
import { button } from '../../../test/button'
import { navigator } from '../../core/pages/navigator'
import { permissionPrompt } from '../../core/running/permissionPrompt'
import { type PermissionStatus, permissions } from '../../platform/permissions'
import { askPermission } from './askPermission'

test('does not explain a permission that is already granted', async () => {
  await openApp('/searchCustomers')
  vi.spyOn(permissions, 'status').mockResolvedValue('limited')
  vi.spyOn(permissions, 'request').mockImplementation(async () => (navigator.banner ? 'denied' : 'limited'))
  expect(await askPermission('photo')).toBe(true)
})

test('hides the explanation once the user has decided, and offers the settings after a refusal', async () => {
  await openApp('/searchCustomers')
  const phoneDialog = Promise.withResolvers<PermissionStatus>()
  vi.spyOn(permissions, 'status').mockResolvedValue('denied')
  vi.spyOn(permissions, 'request').mockReturnValue(phoneDialog.promise)
  const openSettings = vi.spyOn(permissions, 'openAppSettings').mockResolvedValue()

  const answer = askPermission('camera')
  const explanation = page.getByText('相机权限说明：')
  await expect.element(explanation).toBeVisible()
  expect(permissionPrompt.isRequestingPermission).toBe(true)

  phoneDialog.resolve('permanentlyDenied')
  expect(await answer).toBe(false)
  await expect.element(explanation).not.toBeInTheDocument()
  await expect.element(page.getByText('还未开启相机访问权限，是否开启相机访问权限？')).toBeVisible()
  await button('去开启').click()
  await expect.poll(() => openSettings).toHaveBeenCalledOnce()
  expect(navigator.routes).toHaveLength(1)
})
