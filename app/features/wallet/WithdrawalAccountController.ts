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
  readonly info = this.answerOf(WithdrawInfoEntity, '/appapi/userWithdraw/getWithdrawInfo', {
    take: ({ alipayName, alipayAccount }) => {
      this.alipayName = alipayName ?? ''
      this.alipayAccount = alipayAccount ?? ''
    },
  })

  selectTab = (tab: number) => {
    this.tab = tab
  }

  get isBound() {
    const { alipayName, alipayLogon } = this.info.value ?? {}
    return Boolean(this.tab === 0 ? alipayName : alipayLogon)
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
