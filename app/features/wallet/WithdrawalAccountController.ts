import { observable, observableRef } from 'mobx'
import { BaseController } from '../../core/BaseController'
import { multipart } from '../../core/requests/multipart'
import type { Picked } from '../../platform/pickers'
import { WithdrawInfoEntity } from '../../records/wallet'
import { ImagePickerManager } from '../../ui/media/ImagePickerManager'

const wechatFirst = 2

/** Where withdrawals go. Is opened with 1 for Alipay or 2 for WeChat. */
export class WithdrawalAccountController extends BaseController<number | undefined> {
  /** 0 Alipay, 1 WeChat. */
  @observable accessor tab = this.args === wechatFirst ? 1 : 0
  @observable accessor alipayName = ''
  @observable accessor alipayAccount = ''
  @observableRef accessor alipayCode: Picked | null = null
  @observableRef accessor wechatCode: Picked | null = null
  /** Nothing can be written or saved before it is there: what is bound would be lost. */
  @observableRef accessor info: WithdrawInfoEntity | null = null

  override onInit() {
    this.readPage(this.read)
  }

  read = async () => {
    const { result } = await this.postRequest(WithdrawInfoEntity, '/appapi/userWithdraw/getWithdrawInfo')
    if (!result || this.info) return
    this.info = result
    this.alipayName = result.alipayName ?? ''
    this.alipayAccount = result.alipayAccount ?? ''
  }

  selectTab = (tab: number) => {
    this.tab = tab
  }

  get isBound() {
    return Boolean(this.tab === 0 ? this.info?.alipayName : this.info?.alipayLogon)
  }

  pickCode = async (name: 'alipayCode' | 'wechatCode') => {
    this[name] = (await ImagePickerManager.selectSinglePhotoType()) ?? this[name]
  }

  save = async () => {
    const { alipayAccount, alipayName, wechatCode, alipayCode } = this
    const params = await multipart({
      alipayAccount,
      alipayName,
      ...(wechatCode && { wechatPaymentCode: { path: wechatCode.path, fileName: 'wechatFile.png' } }),
      ...(alipayCode && { alipayPaymentCode: { path: alipayCode.path, fileName: 'aliFile.png' } }),
    })
    return this.submit('/appapi/userWithdraw/saveWithdrawAccount', { params })
  }
}
