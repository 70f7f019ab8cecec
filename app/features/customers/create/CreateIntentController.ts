import { BaseController } from '../../../core/BaseController'
import { Draft } from '../../../core/Draft'
import { refuse } from '../../../core/pages/toast'
import { regionText, showAddressSelector } from '../../../ui/address/showAddressSelector'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { CustomerConfig } from '../shared/CustomerConfig'
import { chooseTypeLevel } from '../shared/chooseTypeLevel'
import { type TypeLevel, userTypeList } from '../shared/TypeLevel'

const emptyForm = {
  userType: '',
  name: '',
  mobile: '',
  clientType: '',
  typeLevel: null as TypeLevel | null,
  userIssue: '',
  wechat: '',
  evidence: '',
  location: '',
  cityCode: null as string | null,
  address: '',
}

/** What was left may be about another customer than the one who is added now. */
function isSameCustomer({ name, mobile }: typeof emptyForm) {
  const customer = name.trim() || mobile.trim()
  return showSelectDialogNew(`上次填写的${customer && `“${customer}”的`}意向还未保存，是否继续填写？`, {
    title: '操作提示',
    cancelText: '新建',
    sureText: '继续填写',
  })
}

export class CreateIntentController extends BaseController {
  private readonly draft = new Draft(this, 'createIntent', emptyForm, isSameCustomer)
  readonly form = this.draft.form
  private readonly config = new CustomerConfig(this)

  override onInit() {
    void this.config.load()
  }

  chooseUserType = async () => {
    const userType = await chooseTypeLevel(userTypeList)
    if (userType) this.form.userType = userType.name ?? ''
  }
  chooseClientType = async () => {
    const clientType = await this.config.choose('clientTypeOptions')
    if (clientType) this.form.clientType = clientType.name ?? ''
  }
  chooseLevel = async () => {
    const level = await this.config.choose('intentionLevelOptions')
    if (level) this.form.typeLevel = level
  }
  chooseEvidence = async () => {
    const evidence = await this.config.choose('evidenceOptions')
    if (evidence) this.form.evidence = evidence.name ?? ''
  }
  chooseLocation = async () => {
    const region = await showAddressSelector()
    if (region) Object.assign(this.form, { location: regionText(region), cityCode: region.city.areaCode })
  }

  /** What the first field that must be filled in and is not asks for. */
  private get missing(): string | undefined {
    const { userType, name, mobile, clientType, typeLevel, userIssue } = this.form
    if (!userType) return '请选择用户类型'
    if (!name) return '请输入姓名'
    if (!mobile) return '请输入手机号'
    if (!clientType) return '请选择客户类型'
    if (!typeLevel?.name) return '请选择意向级别'
    if (!userIssue) return '请填写用户诉求'
    return undefined
  }

  /** Answers whether the customer was added. */
  addCustomer = async (): Promise<boolean> => {
    if (this.missing) return refuse(this.missing)
    const { typeLevel, mobile, wechat, userType, clientType, userIssue, address, evidence, cityCode, name } = this.form
    return this.draft.send('/appapi/agentClient/add', {
      intentionLevel: typeLevel!.value,
      mobile,
      wechat,
      userType,
      clientType,
      userIssue,
      address,
      evidence,
      cityCode,
      name,
    })
  }
}
