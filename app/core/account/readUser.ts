import { UserLoginEntity } from '../../records/user'
import type { BaseController, RequestVisibility } from '../BaseController'
import { StorageManager } from './StorageManager'

/** Loads the user's current data into `StorageManager.userLoginEntity`, which the pages show. */
export async function readUser(controller: BaseController<any>, visibility: RequestVisibility = {}) {
  const answer = await controller.readByPost(UserLoginEntity, '/appapi/appUser/details', visibility)
  if (answer.result) void StorageManager.updateUser(changeable(answer.result))
  return answer
}

/** The fields that may have changed since the login. Null in `nickname`, `avatar`, `roleName` or `createTime` changes nothing. */
function changeable(user: UserLoginEntity): Partial<UserLoginEntity> {
  const { isRealname, userType, autherizedStatus, autherizedUserType, vipType, myGroupTotal, usableMoney } = user
  const { nickname, avatar, roleName, createTime } = user
  const names = Object.entries({ nickname, avatar, roleName, createTime }).filter(([, value]) => value !== null)
  return { ...Object.fromEntries(names), isRealname, userType, autherizedStatus, autherizedUserType, vipType, myGroupTotal, usableMoney }
}
