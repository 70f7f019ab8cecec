import { observable } from 'mobx'
import { readUser } from '../../../core/account/readUser'
import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, quietly } from '../../../core/BaseController'
import { LoginSuccess } from '../../../core/events'
import { refuse } from '../../../core/pages/toast'
import { face } from '../../../platform/face'
import { IdCardEntity } from '../../../records/authentication'

/** The user shows that they are who they say. Nothing of it stays on the phone. */
export class RealAuthController extends BaseController {
  @observable accessor name = ''
  @observable accessor idCard = ''

  authenticate = async () => {
    const { name, idCard: idcard } = this
    if (!name || !idcard) return refuse('信息填写有误')
    const { result: check } = await this.change(IdCardEntity, '/appapi/realname/genFaceAuthParam', { params: { name, idcard } })
    if (!check || this.isClosed) return
    const [faceId, orderNo, nonce, sign, userId, appId] = [
      check.faceId,
      check.orderNo,
      check.nonce,
      check.sign,
      check.userId,
      check.appId,
    ].map((text) => text ?? '') as [string, string, string, string, string, string]
    const { success } = await face.start({ faceId, orderNo, nonce, sign, userId, appId })
    if (success !== '1') return refuse('认证失败')
    if (await this.confirm(orderNo)) this.complete()
  }

  /** The back end has the last word. */
  private async confirm(orderNo: string) {
    const path = `/appapi/realname/getFaceAuthRes/${encodeURIComponent(orderNo)}`
    const isDone = await this.submit(path, { hasHappened: this.isRealname }, '认证成功')
    if (!isDone) return false
    await StorageManager.updateUser({ isRealname: true })
    LoginSuccess.fire('refreshUserInfo')
    return true
  }

  private isRealname = async () => (await readUser(this, quietly)).result?.isRealname === true
}
