import type { BaseController } from '../../../../core/BaseController'
import { createTopRouteCheck } from '../../../../core/pages/navigator'
import { showTextToast } from '../../../../core/pages/toast'
import { EvidenceBondDebtorEntity, EvidenceDetailEntity } from '../../../../records/evidence'
import { list } from '../../../../records/mapping'
import { RemoteOptions } from '../../../../ui/choices/RemoteOptions'
import { showPickerModal } from '../../../../ui/sheets/showPickerModal'
import { CategoryForm, type Debtor } from './CategoryForm'
import { type CategoryType, categoryTypeList, getManagedTypes } from './CategoryType'

/** Choices for the form of a category, and data of existing categories that fill in the form. */
export class CategoryForms {
  private readonly debtors: RemoteOptions<EvidenceBondDebtorEntity[]>
  /** The type that was chosen last for a new category. Only for users who manage several types. */
  private chosenType: CategoryType | null = null

  constructor(private readonly controller: BaseController<string>) {
    const params = { groupId: controller.args }
    this.debtors = new RemoteOptions(controller, list(EvidenceBondDebtorEntity), '/appapi/bondDebtor/findByGroup', { params })
  }

  get debtorList() {
    return this.debtors.value ?? []
  }

  getEvidenceBondDebtorList = () => this.debtors.preload()

  createEmptyForm() {
    const [firstType = null, secondType] = getManagedTypes()
    return new CategoryForm(secondType ? this.chosenType : firstType)
  }

  chooseDebtor = async (): Promise<Debtor | undefined> => {
    const isOnTop = createTopRouteCheck()
    const debtor = await this.debtors.choose((debtors) => showPickerModal(debtors, { label: 'name' }))
    if (this.debtors.value?.length === 0 && isOnTop()) showTextToast('暂无债务人')
    return debtor
  }

  chooseType = async (form: CategoryForm) => {
    const type = await showPickerModal(categoryTypeList, { label: 'name' })
    if (type) form.type = this.chosenType = type
  }

  forgetType() {
    this.chosenType = null
  }

  /**
   * Selects the debtor that the back end has stored for the entered category. First undoes the last automatic selection, unless the
   * user has chosen another debtor since.
   */
  getEvidenceDetail = async (form: CategoryForm) => {
    const { lastAutoFill } = form
    if (lastAutoFill && lastAutoFill.name === form.name && lastAutoFill.type === form.type) return
    if (lastAutoFill && lastAutoFill.debtor === form.debtor) form.debtor = lastAutoFill.previousDebtor
    form.lastAutoFill = null
    const { name, type, debtor, category } = form
    if (!type || !name || name === category?.value) return
    const { result } = await this.controller.getRequest(EvidenceDetailEntity, '/appapi/evidence/base/get', {
      params: { conversionId: this.controller.args, categoryType: type.value, categoryName: name },
    })
    const isUnchanged = form.name === name && form.type === type && form.debtor === debtor
    if (!result?.bondDebtorId || !isUnchanged) return
    form.debtor = this.debtorList.find(({ id }) => id === result.bondDebtorId) ?? null
    form.lastAutoFill = { name, type, debtor: form.debtor, previousDebtor: debtor }
  }
}
