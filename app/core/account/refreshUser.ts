import { UserLoginEntity } from '../../records/user'
import type { BaseController, RequestVisibility } from '../BaseController'
import { StorageManager } from './StorageManager'

/** Loads the user's current data into `StorageManager.userLoginEntity`, which the pages show. */
export async function refreshUser(controller: BaseController<any>, visibility: RequestVisibility = {}) {
  const response = await controller.readByPost(UserLoginEntity, '/appapi/appUser/details', visibility)
  if (response.result) void StorageManager.updateUser(pickChangeableFields(response.result))
  return response
}

/** The fields that may have changed since the login. Null in `nickname`, `avatar`, `roleName` or `createTime` changes nothing. */
function pickChangeableFields(user: UserLoginEntity): Partial<UserLoginEntity> {
  const { isRealname, userType, autherizedStatus, autherizedUserType, vipType, myGroupTotal, usableMoney } = user
  const { nickname, avatar, roleName, createTime } = user
  const entries = Object.entries({ nickname, avatar, roleName, createTime }).filter(([, value]) => value !== null)
  return { ...Object.fromEntries(entries), isRealname, userType, autherizedStatus, autherizedUserType, vipType, myGroupTotal, usableMoney }
}
