import { observable } from 'mobx'
import { BaseController } from '../../../../core/BaseController'
import { Draft } from '../../../../core/Draft'
import { refuse } from '../../../../core/pages/toast'
import type { BillDictEntity } from '../../../../records/configuration'
import type { Region } from '../../../../ui/address/AddressSelector'
import { showAddressSelector } from '../../../../ui/address/showAddressSelector'
import { DictionaryOptions } from '../../shared/DictionaryOptions'

const emptyForm = {
  caseType: null as BillDictEntity | null,
  subjectAmount: '',
  caseContent: '',
  region: null as Region | null,
  lawyerFees: '',
  acceptLawyerOtherRegion: '1',
}

/** Hands the case of a group over to a lawyer. What has been filled in stays until it is sent, for each group by itself. */
export class LawyerHandoverController extends BaseController<{ groupID: string }> {
  private readonly draft = new Draft(this, `lawyerHandover ${this.args.groupID}`, emptyForm)
  readonly form = this.draft.form
  private readonly caseTypes = new DictionaryOptions(this, 'case_type')
  /** What goes out is what stood there at the tap. */
  @observable accessor isSending = false

  override onInit() {
    this.caseTypes.readAhead()
  }

  chooseCaseType = async () => {
    const chosen = await this.caseTypes.choose('请选择案件类型')
    if (chosen) this.form.caseType = chosen
  }

  chooseRegion = async () => {
    const region = await showAddressSelector()
    if (region) this.form.region = { ...region, province: { ...region.province, children: null } }
  }

  submitForm = async () => {
    const { caseType, subjectAmount, caseContent, region, lawyerFees, acceptLawyerOtherRegion } = this.form
    if (!caseType) return refuse('请选择案件类型')
    if (!caseContent.trim()) return refuse('请填写案件情况')
    if (!region) return refuse('请选择所在地区')
    this.isSending = true
    const isHandedOver = await this.draft.send('/appapi/lawyerHandover/submit', {
      groupId: this.args.groupID,
      caseType: caseType.dictValue,
      subjectAmount,
      caseContent,
      provinceCode: region.province.areaCode,
      cityCode: region.city?.areaCode ?? null,
      acceptLawyerOtherRegion,
      lawyerFees,
    })
    this.isSending = false
    if (isHandedOver) this.leave()
    return isHandedOver
  }
}
