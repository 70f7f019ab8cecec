import { observable } from 'mobx'
import { BaseController, type ChangeOptions } from '../../../core/BaseController'
import { rowNow } from '../../../core/lists/rowNow'
import { watchPlace } from '../../../core/pages/navigator'
import { refuse } from '../../../core/pages/toast'
import { waitFor } from '../../../core/pages/waitFor'
import { domains } from '../../../core/requests/domains'
import type { EvidenceLibKeywordsList, EvidenceLibTypeEntity } from '../../../records/evidence'
import { DownOpenShareTools } from '../../../services/files/DownOpenShareTools'
import { mayDelete } from '../../../ui/dialogs/mayDelete'
import { mayReplace } from '../../../ui/dialogs/mayReplace'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import type { CategoryForm } from './categories/CategoryForm'
import { CategoryForms } from './categories/CategoryForms'
import { CategoryLists } from './categories/CategoryLists'
import { categoryTypeList, managedTypes } from './categories/CategoryType'
import { EvidenceUploads } from './uploads/EvidenceUploads'

const path = '/appapi/evidence/base'

/** What is saved of a category, all of it at once. */
const contentOf = ({ value, bondDebtorName }: Pick<EvidenceLibTypeEntity, 'value' | 'bondDebtorName'>) =>
  `证据分类名称：${value}\n债务人：${bondDebtorName ?? ''}`

const remarkOf = ({ remark }: EvidenceLibKeywordsList) => remark ?? ''

/** Is opened with the id of the chat group whose library it is. */
export class EvidenceLibraryController extends BaseController<string> {
  /** Where evidence is copied to. */
  @observable accessor copyCategory: EvidenceLibTypeEntity | null = null
  readonly categories = new CategoryLists(this)
  readonly forms = new CategoryForms(this)
  readonly uploads = new EvidenceUploads()

  override onInit() {
    void this.categories.tabs.search()
    void this.forms.getEvidenceBondDebtorList()
    this.untilClosed(this.uploads.stop)
  }

  get shownType() {
    return categoryTypeList[this.categories.tabs.tab]!
  }

  /** Whether the user may change what is in the shown tab. */
  get isManager() {
    return managedTypes().includes(this.shownType)
  }

  /**
   * Has the back end change the library, and answers whether it has. What is shown follows in either case: somebody else may
   * have changed it.
   */
  private async changeLibrary(operation: string, params: object, hasHappened: () => Promise<boolean>, asks?: ChangeOptions['asks']) {
    if (asks && !(await asks())) return false
    const isDone = await this.submit(`${path}/${operation}`, { params, hasHappened })
    this.categories.refreshInPlace()
    return isDone
  }

  /** Makes a new category, or puts more into one that is there. Answers whether that is done. */
  addEvidence = async (form: CategoryForm): Promise<boolean> => {
    const { name, type, category } = form
    if (!name) return refuse('请输入证据类别名称')
    const isHere = watchPlace()
    if (!(await this.uploads.areReady()) || !isHere()) return false
    const bondDebtorId = await this.debtorIdOf(form)
    if (!isHere()) return false
    const picked = this.uploads.all
    const evidences = picked
      .filter(({ isStored }) => isStored)
      .map(({ type, url, name }) => ({ evidenceType: type, evidenceContent: url, evidenceFileName: name, evidenceSnapshot: '' }))
    const params = {
      chatGroupId: this.args,
      categoryId: category?.key ?? null,
      categoryName: name,
      evidences,
      bondDebtorId,
      categoryType: type?.value ?? null,
    }
    const place = category ? { key: category.key } : { value: name }
    const isDone = await this.changeLibrary('addEvidence', params, () => this.categories.hold(place, evidences, type))
    if (!isDone) return false
    this.uploads.remove(picked)
    this.forms.forgetType()
    return true
  }

  /** It goes along with all that is added: where the user has left it alone, it is the one that the category has by now. */
  private async debtorIdOf({ debtor, category }: CategoryForm) {
    const chosen = debtor?.id ?? null
    const isLeftAlone = category !== null && category.bondDebtorId === chosen
    const now = isLeftAlone && (await this.waitFor(this.categories.categoryNow(category.key)))
    return now ? now.bondDebtorId : chosen
  }

  updateEvidenceCategory = async ({ name, debtor, category }: CategoryForm): Promise<boolean> => {
    if (!name) return refuse('请输入证据类别名称')
    const { shown } = this.categories.tabs
    const { key } = category!
    const bondDebtorId = debtor?.id ?? null
    const changed = { value: name, bondDebtorId, bondDebtorName: debtor?.name ?? null }
    const read = async () => {
      const { succeeded, result } = await this.waitFor(this.categories.getEvidenceList())
      return succeeded && (result?.find((one) => one.key === key) ?? category!) // the back end says itself that it is gone
    }
    const asks = () => mayReplace({ before: contentOf(category!), written: contentOf(changed), read, textOf: contentOf })
    const hasHappened = () => this.categories.hold({ key, value: name, bondDebtorId })
    if (!(await this.changeLibrary('update', { id: key, categoryName: name, bondDebtorId }, hasHappened, asks))) return false
    shown.rows = shown.rows.map((row) => (row.key === key ? { ...row, ...changed } : row))
    return true
  }

  deleteEvidenceCategory = async ({ key }: EvidenceLibTypeEntity) => {
    const { shown } = this.categories.tabs
    const hasHappened = async () => (await this.categories.getEvidenceList()).result?.every((one) => one.key !== key) ?? false
    const { openEvidence } = this.categories
    /** What somebody else has just put into it goes with it. */
    const asks = async () => {
      const isHere = watchPlace()
      const added = (await this.waitFor(openEvidence!.refreshTop())).length
      return isHere() && showSelectDialogNew(`是否要删除证据类别${added ? `，包括刚存入的${added}条证据` : ''}`, { title: '删除证据类别' })
    }
    const isDone = await this.submit(`${path}/delete`, { method: 'get', asks, params: { id: key }, hasHappened })
    if (!isDone) return this.categories.refreshInPlace()
    shown.rows = shown.rows.filter((category) => category.key !== key)
  }

  downLoadEvidence = ({ key }: EvidenceLibTypeEntity) =>
    DownOpenShareTools.downloadOpenShareFile(`${domains.baseUrl}${path}/download/${key}`, { needHeader: true })

  chooseCopyCategory = async () => {
    const isHere = watchPlace()
    const { succeeded, result } = await waitFor(this.categories.getEvidenceList())
    if (!succeeded || !isHere()) return
    const category = await showPickerModal(result ?? [], { label: 'value' })
    if (category) this.copyCategory = category
  }

  copyEvidence = async ({ evidenceType, evidenceContent, evidenceFileName, evidenceSnapshot }: EvidenceLibKeywordsList) => {
    const { copyCategory } = this
    if (!copyCategory) return refuse('请选择证据分类')
    const { key } = copyCategory
    const evidences = [{ evidenceType, evidenceContent, evidenceFileName, evidenceSnapshot: evidenceSnapshot ?? '' }]
    const params = { chatGroupId: this.args, categoryId: key, evidences }
    const isDone = await this.changeLibrary('addEvidence', params, () => this.categories.hold({ key }, evidences))
    if (isDone && this.copyCategory === copyCategory) this.copyCategory = null // else it is meant for the next one
    return isDone
  }

  deleteEvidence = async (item: EvidenceLibKeywordsList) => {
    const { id } = item
    const list = this.categories.openEvidence!
    const hasHappened = async () => !(await list.refreshRow(id))
    const asks = () => mayDelete({ list, row: item, textOf: remarkOf }, '是否要删除证据', { title: '删除证据' })
    if (!(await this.changeLibrary('deleteEvidence', { id }, hasHappened, asks))) return
    for (const open of this.categories.open) if (open) open.evidence.rows = open.evidence.rows.filter((item) => item.id !== id)
  }

  /** As the back end has it now. Somebody may have deleted its category. */
  evidenceNow = ({ id }: EvidenceLibKeywordsList) => this.waitFor(rowNow(this.categories.openEvidence, id))

  addEvidenceRemark = async (item: EvidenceLibKeywordsList, remark: string, before: string): Promise<boolean> => {
    if (!remark) return refuse('请输入备注')
    const { id } = item
    const list = this.categories.openEvidence!
    const asks = () => mayReplace({ before, written: remark, read: () => this.evidenceNow(item), textOf: remarkOf })
    const hasHappened = async () => (await list.refreshRow(id))?.remark === remark
    if (!(await this.changeLibrary('saveRemark', { id, remark }, hasHappened, asks))) return false
    list.rows = list.rows.map((row) => (row.id === id ? { ...row, remark } : row))
    return true
  }
}
