import { observable } from 'mobx'
import { BaseController, quietly } from '../../core/BaseController'
import { showErrorToast } from '../../core/pages/toast'
import { multipart } from '../../core/requests/multipart'
import { WithdrawInfoEntity } from '../../records/wallet'
import { Form } from '../../ui/forms/Form'
import { text } from '../../ui/forms/fields'
import { paymentCodeField } from './paymentCodeField'

const infoPath = '/appapi/userWithdraw/getWithdrawInfo'
const wechatArgument = 2

/** The URL without its query, because each response may contain a new signature. */
const removeQuery = (address: string | null | undefined) => address?.split('?')[0]

/** The accounts that receive withdrawals. The page's argument is 1 for Alipay or 2 for WeChat. */
export class WithdrawalAccountController extends BaseController<number | undefined> {
  /** 0 Alipay, 1 WeChat. */
  @observable accessor tab = this.args === wechatArgument ? 1 : 0
  /** The saved accounts. The form appears only once they have loaded, because saving would overwrite them. */
  readonly info = this.remoteValue(WithdrawInfoEntity, infoPath, {
    onLoaded: ({ alipayName, alipayAccount }) => {
      this.form.set('alipayName', alipayName ?? '')
      this.form.set('alipayAccount', alipayAccount ?? '')
      this.savedValues = { ...this.form.values }
    },
  })

  /** Both accounts are sent together, but only the fields of the current tab are required. */
  readonly form = new Form(
    this,
    'receiving account',
    {
      alipayName: text('收款人姓名', { hint: '请输入支付宝收款人姓名', must: () => this.tab === 0 }),
      alipayAccount: text('支付宝账号', { hint: '请输入要绑定的支付宝账号', keyboardType: 'account', must: () => this.tab === 0 }),
      alipayCode: paymentCodeField('支付宝', () => this.info.value?.aliPaymentCodeUrl, {
        must: false,
        partName: 'alipayPaymentCode',
        fileName: 'aliFile.png',
      }),
      wechatCode: paymentCodeField('微信', () => this.info.value?.wechatPaymentCodeUrl, {
        must: () => this.tab === 1 && !this.info.value?.wechatPaymentCodeUrl,
        partName: 'wechatPaymentCode',
        fileName: 'wechatFile.png',
      }),
    },
    { isSecret: true, pack: multipart, subject: 'receiving account', hasHappened: (sentParams) => this.isSaved(sentParams) },
  )
  private savedValues = { ...this.form.values }
  /** The values that the user was last asked to check. */
  private reviewedValues: Partial<typeof this.savedValues> = {}

  selectTab = (tab: number) => {
    this.tab = tab
  }

  get isBound() {
    const { alipayName, alipayLogon } = this.info.value ?? {}
    return Boolean(this.tab === 0 ? alipayName : alipayLogon)
  }

  /** Changes on the other tab are sent too, so the user has to see them first. */
  save = async () => {
    if (this.hasHiddenChanges && this.form.check()) {
      this.reviewedValues = { ...this.form.values }
      this.tab = 1 - this.tab
      return showErrorToast(`${this.tab === 0 ? '支付宝账户' : '微信收款码'}也有修改，请核对后再提交`)
    }
    return this.form.send('/appapi/userWithdraw/saveWithdrawAccount')
  }

  private get hasHiddenChanges() {
    const hiddenFields = this.tab === 0 ? (['wechatCode'] as const) : (['alipayName', 'alipayAccount', 'alipayCode'] as const)
    const { values } = this.form
    return hiddenFields.some((name) => values[name] !== this.savedValues[name] && values[name] !== this.reviewedValues[name])
  }

  private async isSaved({ alipayName, alipayAccount, wechatPaymentCode, alipayPaymentCode }: Record<string, unknown>) {
    const { result: savedInfo } = await this.readByPost(WithdrawInfoEntity, infoPath, quietly)
    if (!savedInfo) return false
    const isCodeNew = (urlName: 'wechatPaymentCodeUrl' | 'aliPaymentCodeUrl') =>
      removeQuery(savedInfo[urlName]) !== removeQuery(this.info.value?.[urlName])
    const areCodesSaved =
      (!wechatPaymentCode || isCodeNew('wechatPaymentCodeUrl')) && (!alipayPaymentCode || isCodeNew('aliPaymentCodeUrl'))
    return (savedInfo.alipayName ?? '') === alipayName && (savedInfo.alipayAccount ?? '') === alipayAccount && areCodesSaved
  }
}
