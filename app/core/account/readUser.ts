import { UserLoginEntity } from '../../records/user'
import type { BaseController, Manner } from '../BaseController'
import { StorageManager } from './StorageManager'

/** Reads how the user stands with the back end now, and keeps it: pages show `StorageManager.userLoginEntity`. */
export async function readUser(controller: BaseController<any>, manner: Manner = {}) {
  const answer = await controller.readByPost(UserLoginEntity, '/appapi/appUser/details', manner)
  if (answer.result) void StorageManager.updateUser(changeable(answer.result))
  return answer
}

/** What the back end may have changed since the login. Who the user is stays known where it says nothing of that. */
function changeable(user: UserLoginEntity): Partial<UserLoginEntity> {
  const { isRealname, userType, autherizedStatus, autherizedUserType, vipType, myGroupTotal, usableMoney } = user
  const { nickname, avatar, roleName, createTime } = user
  const names = Object.entries({ nickname, avatar, roleName, createTime }).filter(([, value]) => value !== null)
  return { ...Object.fromEntries(names), isRealname, userType, autherizedStatus, autherizedUserType, vipType, myGroupTotal, usableMoney }
}
