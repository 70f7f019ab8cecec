import { expect, test } from 'vitest'
import { answerInstead, envelope, startBackEnd } from '../../../test/app'
import { UserLoginEntity } from '../../records/user'
import { StorageManager } from '../account/StorageManager'
import { CommonRequest } from './CommonRequest'

const permissionsPath = '/appapi/appUser/getPermissionList'

test('permission keys come from `visibleList`, and stay unchanged if a response has none', async () => {
  await startBackEnd()
  answerInstead({ path: permissionsPath, body: envelope({}) })
  const previousKeys = StorageManager.permissionKeys
  await CommonRequest.getPermissionList()
  expect(StorageManager.permissionKeys).toEqual(previousKeys)
  answerInstead({ path: permissionsPath, body: envelope({ visibleList: [{ key: 'mall' }, { key: '' }, { name: 'a' }] }) })
  await CommonRequest.getPermissionList()
  expect(StorageManager.permissionKeys).toEqual(['mall'])
})

test('ignores responses for the previous user after another one has logged in', async () => {
  await startBackEnd()
  answerInstead({ path: permissionsPath, delayMs: 50 })
  answerInstead({ path: '/appapi/appUser/getImToken', delayMs: 50 })
  const lateRequests = [CommonRequest.getPermissionList(), CommonRequest.getImNewToken()]
  StorageManager.clearUserDetails()
  await StorageManager.setUserDetails(UserLoginEntity.create({ token: 'next', imUserId: 'next' }))
  expect(await Promise.all(lateRequests)).toEqual([null, false])
  expect(StorageManager.permissionKeys).toBeNull()
  expect(StorageManager.userLoginEntity!.imUserId).toBe('next')
})
