import { refreshUser } from '../../../core/account/refreshUser'
import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, quietly } from '../../../core/BaseController'
import { LoginSuccess } from '../../../core/events'
import { showErrorToast } from '../../../core/pages/toast'
import { faceVerification } from '../../../platform/faceVerification'
import { IdCardEntity } from '../../../records/authentication'
import { Form } from '../../../ui/forms/Form'
import { text } from '../../../ui/forms/fields'

const missing = '信息填写有误'

/** Verifies the user's identity by their name, their id card number and their face. */
export class RealAuthController extends BaseController {
  readonly form = new Form(
    this,
    'realAuth',
    { name: text('姓名', { missing }), idcard: text('身份证', { hint: '请输入本人身份证号', missing, keyboardType: 'code' }) },
    { isSecret: true },
  )

  /** Resolves to whether the user is verified. */
  authenticate = async () => {
    if (!this.form.check()) return false
    const { result: faceCheck } = await this.change(IdCardEntity, '/appapi/realname/genFaceAuthParam', { params: this.form.params })
    if (!faceCheck || this.isClosed) return false
    const [faceId, orderNo, nonce, sign, userId, appId] = [
      faceCheck.faceId,
      faceCheck.orderNo,
      faceCheck.nonce,
      faceCheck.sign,
      faceCheck.userId,
      faceCheck.appId,
    ].map((text) => text ?? '') as [string, string, string, string, string, string]
    const { success } = await faceVerification.start({ faceId, orderNo, nonce, sign, userId, appId })
    if (success !== '1') return showErrorToast('认证失败')
    return this.confirm(orderNo)
  }

  /** The back end decides whether the face check was successful. */
  private async confirm(orderNo: string) {
    const path = `/appapi/realname/getFaceAuthRes/${encodeURIComponent(orderNo)}`
    const isDone = await this.submit(path, { hasHappened: this.isRealname }, '认证成功')
    if (!isDone) return false
    await StorageManager.updateUser({ isRealname: true })
    LoginSuccess.fire('refreshUserInfo')
    return true
  }

  private isRealname = async () => (await refreshUser(this, quietly)).result?.isRealname === true
}
