import { BaseController } from '../../../../core/BaseController'
import type { BillDictEntity } from '../../../../records/configuration'
import { dictionaryOptions } from '../../../../ui/choices/RemoteOptions'
import { Form } from '../../../../ui/forms/Form'
import { amount, choice, longText, radioChoice, region } from '../../../../ui/forms/fields'
import { showPickerModal } from '../../../../ui/sheets/showPickerModal'

const caseQuestions = '1.事情发生在什么时候？\n2.事情的大概\n3.您这边有没有相关证据提供？'
const isBlank = (text: string) => !text.trim()

/** Hands the case of a group over to a lawyer. Each group has a draft of its own, which is kept until it is sent. */
export class LawyerHandoverController extends BaseController<{ groupID: string }> {
  private readonly caseTypes = dictionaryOptions(this, 'case_type')

  readonly form = new Form(this, `lawyerHandover ${this.args.groupID}`, {
    caseType: choice<BillDictEntity>('案件类型', () => this.chooseCaseType(), {
      show: ({ dictLabel }) => dictLabel,
      toParams: (type) => ({ caseType: type?.dictValue ?? null }),
    }),
    subjectAmount: amount('标的额（元）', { hint: '涉案/欠款金额（选填）', must: false, unit: '元' }),
    caseContent: longText('案件基本情况', { hint: caseQuestions, missing: '请填写案件情况', lines: 5, isEmpty: isBlank }),
    region: region('所在地区', {
      hint: '请选择',
      missing: '请选择所在地区',
      toParams: (chosenRegion) => ({
        provinceCode: chosenRegion?.province.areaCode ?? null,
        cityCode: chosenRegion?.city?.areaCode ?? null,
      }),
    }),
    lawyerFees: amount('律师费用预算', { hint: '请输入涉案金额', must: false, unit: '元' }),
    acceptLawyerOtherRegion: radioChoice('是否接受其他地区律师', { 是: '1', 否: '0' }, { start: '1' }),
  })

  override onInit() {
    void this.caseTypes.preload()
  }

  private chooseCaseType = () => this.caseTypes.choose((types) => showPickerModal(types, { label: 'dictLabel', title: '请选择案件类型' }))

  /** Resolves to whether the case was handed over. */
  submitForm = () => this.form.send('/appapi/lawyerHandover/submit', { groupId: this.args.groupID })
}
