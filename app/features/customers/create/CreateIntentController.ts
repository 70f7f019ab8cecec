import { BaseController } from '../../../core/BaseController'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { Form } from '../../../ui/forms/Form'
import { choice, longText, region, text } from '../../../ui/forms/fields'
import { CustomerConfig } from '../shared/CustomerConfig'
import { chooseTypeLevel } from '../shared/chooseTypeLevel'
import { hasCustomer } from '../shared/hasCustomer'
import { type TypeLevel, userTypeList } from '../shared/TypeLevel'

const show = (chosen: TypeLevel) => chosen.name

/**
 * Asks whether to restore an unsaved form, because it may be about another customer. If the user declines, the form is kept until
 * they begin a new one.
 */
async function askToRestore({ name, mobile }: { name: string; mobile: string }) {
  const customer = name.trim() || mobile.trim()
  const wantsToRestore = await showSelectDialogNew(`上次填写的${customer && `“${customer}”的`}意向还未保存，是否继续填写？`, {
    title: '操作提示',
    cancelText: '新建',
    sureText: '继续填写',
  })
  return wantsToRestore || undefined
}

export class CreateIntentController extends BaseController {
  private readonly config = new CustomerConfig(this)

  readonly form = new Form(
    this,
    'createIntent',
    {
      userType: choice('用户类型', () => chooseTypeLevel(userTypeList), { show, toParams: (type) => ({ userType: type?.name ?? '' }) }),
      name: text('姓名'),
      mobile: text('手机号', { keyboardType: 'phone' }),
      clientType: choice('客户类型', () => this.config.choose('clientTypeOptions'), {
        show,
        toParams: (type) => ({ clientType: type?.name ?? '' }),
      }),
      typeLevel: choice('意向级别', () => this.config.choose('intentionLevelOptions'), {
        show,
        toParams: (level) => ({ intentionLevel: level?.value ?? null }),
      }),
      userIssue: longText('用户诉求'),
      wechat: text('微信号', { must: false, hint: '请输入', keyboardType: 'account' }),
      evidence: choice('是否有证据', () => this.config.choose('evidenceOptions'), {
        show,
        must: false,
        hint: '请选择',
        toParams: (evidence) => ({ evidence: evidence?.name ?? '' }),
      }),
      location: region('所在地', { must: false, hint: '请选择' }),
      address: text('详细地址', { must: false }),
    },
    { confirmRestore: askToRestore, hasHappened: ({ name, mobile, userIssue }) => hasCustomer(this, name, { mobile, userIssue }) },
  )

  override onInit() {
    this.config.preload()
  }

  /** Resolves to whether the customer was added. */
  addCustomer = () => this.form.send('/appapi/agentClient/add')
}
