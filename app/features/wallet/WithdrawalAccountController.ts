import { observable, observableRef } from 'mobx'
import { BaseController, quietly } from '../../core/BaseController'
import { multipart } from '../../core/requests/multipart'
import type { Picked } from '../../platform/pickers'
import { WithdrawInfoEntity } from '../../records/wallet'
import { ImagePickerManager } from '../../ui/media/ImagePickerManager'

const infoPath = '/appapi/userWithdraw/getWithdrawInfo'
const wechatFirst = 2

/** An address may be signed anew each time. */
const placeOf = (address: string | null | undefined) => address?.split('?')[0]

/** Where withdrawals go. Is opened with 1 for Alipay or 2 for WeChat. */
export class WithdrawalAccountController extends BaseController<number | undefined> {
  /** 0 Alipay, 1 WeChat. */
  @observable accessor tab = this.args === wechatFirst ? 1 : 0
  @observable accessor alipayName = ''
  @observable accessor alipayAccount = ''
  @observableRef accessor alipayCode: Picked | null = null
  @observableRef accessor wechatCode: Picked | null = null
  /** Nothing can be written or saved before it is there: what is bound would be lost. */
  readonly info = this.answerOf(WithdrawInfoEntity, infoPath, {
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
    const hasHappened = async () => {
      const { result: now } = await this.postRequest(WithdrawInfoEntity, infoPath, quietly)
      if (!now) return false
      const isNew = (code: 'wechatPaymentCodeUrl' | 'aliPaymentCodeUrl') => placeOf(now[code]) !== placeOf(this.info.value?.[code])
      const haveCodes = (!wechatCode || isNew('wechatPaymentCodeUrl')) && (!alipayCode || isNew('aliPaymentCodeUrl'))
      return (now.alipayName ?? '') === alipayName && (now.alipayAccount ?? '') === alipayAccount && haveCodes
    }
    return this.submit('/appapi/userWithdraw/saveWithdrawAccount', { params, hasHappened })
  }
}
