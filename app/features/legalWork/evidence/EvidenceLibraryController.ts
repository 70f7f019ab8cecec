import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { reloadRow } from '../../../core/lists/reloadRow'
import { createTopRouteCheck } from '../../../core/pages/navigator'
import { showLoadingDuring } from '../../../core/pages/showLoadingDuring'
import { showErrorToast } from '../../../core/pages/toast'
import { domains } from '../../../core/requests/domains'
import type { EvidenceLibKeywordsList, EvidenceLibTypeEntity } from '../../../records/evidence'
import { DownOpenShareTools } from '../../../services/files/DownOpenShareTools'
import { openDialogWithDraft } from '../../../ui/dialogs/openDialogWithDraft'
import { SharedText } from '../../../ui/dialogs/SharedText'
import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import type { CategoryForm } from './categories/CategoryForm'
import { CategoryForms } from './categories/CategoryForms'
import { CategoryLists } from './categories/CategoryLists'
import { categoryTypeList, getManagedTypes } from './categories/CategoryType'
import { showRemarkDialog } from './items/showRemarkDialog'
import { EvidenceUploads } from './uploads/EvidenceUploads'

const path = '/appapi/evidence/base'

/** The name and the debtor of a category as one text, because one request changes both. */
const contentOf = ({ value, bondDebtorName }: Pick<EvidenceLibTypeEntity, 'value' | 'bondDebtorName'>) =>
  `证据分类名称：${value}\n债务人：${bondDebtorName ?? ''}`

const remarkOf = ({ remark }: EvidenceLibKeywordsList) => remark ?? ''

/** The page is opened with the id of the chat group whose library it is. */
export class EvidenceLibraryController extends BaseController<string> {
  /** The category to copy evidence to. */
  @observable accessor copyCategory: EvidenceLibTypeEntity | null = null
  readonly categories = new CategoryLists(this)
  readonly forms = new CategoryForms(this)
  readonly uploads = new EvidenceUploads(this)

  override onInit() {
    void this.categories.tabs.search()
    void this.forms.getEvidenceBondDebtorList()
  }

  get shownType() {
    return categoryTypeList[this.categories.tabs.tab]!
  }

  /** Whether the user may change the categories of the shown tab. */
  get isManager() {
    return getManagedTypes().includes(this.shownType)
  }

  /**
   * Resolves to whether the change has succeeded. If so, `show` updates the visible rows at once. The lists are refreshed in any
   * case, because a colleague may have changed them.
   */
  private async refreshAfter(change: Promise<boolean>, show = () => {}) {
    const isDone = await change
    if (isDone) show()
    this.categories.refreshInPlace()
    return isDone
  }

  /** Creates a category, or adds evidence to an existing one. Resolves to whether it succeeded. */
  addEvidence = async ({ name, type, debtor, category }: CategoryForm): Promise<boolean> => {
    if (!name) return showErrorToast('请输入证据类别名称')
    const isOnTop = createTopRouteCheck()
    await this.uploads.waitForPendingSave()
    if (!isOnTop() || !(await this.uploads.prepareForSaving()) || !isOnTop()) return false
    const currentCategory = category && (await this.sharedCategory(category).open())
    if (category && !currentCategory) return false
    const chosenDebtorId = debtor?.id ?? null
    // The request overwrites the category's name and debtor. So the current ones are sent, unless the user has chosen another
    // debtor.
    const bondDebtorId = currentCategory && chosenDebtorId === category?.bondDebtorId ? currentCategory.bondDebtorId : chosenDebtorId
    const picked = this.uploads.all
    const sentFiles = picked.filter(({ isStored }) => isStored)
    const evidences = sentFiles.map(({ type, url, name }) => ({
      evidenceType: type,
      evidenceContent: url,
      evidenceFileName: name,
      evidenceSnapshot: '',
    }))
    const params = {
      chatGroupId: this.args,
      categoryId: category?.key ?? null,
      categoryName: currentCategory?.value ?? name,
      evidences,
      bondDebtorId,
      categoryType: type?.value ?? null,
    }
    const targetCategory = { ...(category ? { key: category.key } : { value: name }), ...(bondDebtorId && { bondDebtorId }) }
    const hasHappened = () => this.categories.hasEvidence(targetCategory, evidences, type)
    const saving = this.refreshAfter(this.submit(`${path}/addEvidence`, { params, hasHappened }))
    if (!(await this.uploads.removeAfter(saving, sentFiles))) return false
    if (isOnTop()) this.uploads.remove(picked) // removes the files that the user has left out, too
    this.forms.forgetType()
    return true
  }

  private sharedCategory = ({ key }: EvidenceLibTypeEntity) => new SharedText(() => this.categories.reloadCategory(key), contentOf)

  updateEvidenceCategory = async ({ name, debtor, category }: CategoryForm): Promise<boolean> => {
    if (!name) return showErrorToast('请输入证据类别名称')
    const { shownList } = this.categories.tabs
    const { key } = category!
    const bondDebtorId = debtor?.id ?? null
    const changedValues = { value: name, bondDebtorId, bondDebtorName: debtor?.name ?? null }
    const submitOptions = this.sharedCategory(category!).replacing(contentOf(category!), contentOf(changedValues))
    const params = { id: key, categoryName: name, bondDebtorId }
    return this.refreshAfter(this.submit(`${path}/update`, { params, ...submitOptions }), () => {
      shownList.rows = shownList.rows.map((row) => (row.key === key ? { ...row, ...changedValues } : row))
    })
  }

  deleteEvidenceCategory = async (category: EvidenceLibTypeEntity) => {
    const { key } = category
    const { currentEvidence, tabs } = this.categories
    const { shownList } = tabs
    let addedCount = 0 // number of items that colleagues have added meanwhile, and that would be deleted, too
    const readCategory = async () => {
      const current = await this.categories.reloadCategory(key)
      if (current) addedCount += (await currentEvidence!.refreshTop()).length
      return current
    }
    const sharedText = new SharedText(readCategory, (current) => contentOf(current) + (addedCount ? `\n刚存入${addedCount}条证据` : ''))
    const submitOptions = sharedText.deleting(category, '是否要删除证据类别', { title: '删除证据类别' })
    await this.refreshAfter(this.submit(`${path}/delete`, { method: 'get', params: { id: key }, ...submitOptions }), () => {
      shownList.rows = shownList.rows.filter((row) => row.key !== key)
    })
  }

  downLoadEvidence = ({ key }: EvidenceLibTypeEntity) =>
    DownOpenShareTools.downloadOpenShareFile(`${domains.baseUrl}${path}/download/${key}`, { needHeader: true })

  chooseCopyCategory = async () => {
    const isOnTop = createTopRouteCheck()
    const { succeeded, result } = await showLoadingDuring(this.categories.getEvidenceList())
    if (!succeeded || !isOnTop()) return
    const category = await showPickerModal(result ?? [], { label: 'value' })
    if (category) this.copyCategory = category
  }

  copyEvidence = async ({ evidenceType, evidenceContent, evidenceFileName, evidenceSnapshot }: EvidenceLibKeywordsList) => {
    const { copyCategory } = this
    if (!copyCategory) return showErrorToast('请选择证据分类')
    const evidences = [{ evidenceType, evidenceContent, evidenceFileName, evidenceSnapshot: evidenceSnapshot ?? '' }]
    const params = { chatGroupId: this.args, categoryId: copyCategory.key, evidences }
    const hasHappened = () => this.categories.hasEvidence({ key: copyCategory.key }, evidences)
    const isDone = await this.refreshAfter(this.submit(`${path}/addEvidence`, { params, hasHappened }))
    if (isDone && this.copyCategory === copyCategory) this.copyCategory = null // a category that was chosen meanwhile is for the next copy
    return isDone
  }

  /** Returns the open category's list and a `SharedText` for the remark on a piece of evidence, because several users can edit it. */
  private sharedEvidence({ id }: EvidenceLibKeywordsList) {
    const list = this.categories.currentEvidence!
    return { list, sharedText: new SharedText(() => reloadRow(list, id), remarkOf) }
  }

  deleteEvidence = async (item: EvidenceLibKeywordsList) => {
    const { id } = item
    const { list, sharedText } = this.sharedEvidence(item)
    const submitOptions = sharedText.deleting(item, '是否要删除证据', { title: '删除证据' })
    await this.refreshAfter(this.submit(`${path}/deleteEvidence`, { params: { id }, ...submitOptions }), () => {
      list.rows = list.rows.filter((row) => row.id !== id)
    })
  }

  addEvidenceRemark = async (item: EvidenceLibKeywordsList) => {
    const { id } = item
    const { list, sharedText } = this.sharedEvidence(item)
    const current = await sharedText.open()
    if (!current) return
    await openDialogWithDraft(this.route, `remark of evidence ${id}`, { remark: remarkOf(current), before: remarkOf(current) }, (draft) => {
      const save = async () => {
        const { remark, before } = draft.form
        if (!remark) return showErrorToast('请输入备注')
        return this.refreshAfter(draft.send(`${path}/saveRemark`, { id, remark }, undefined, sharedText.replacing(before, remark)), () => {
          list.rows = list.rows.map((row) => (row.id === id ? { ...row, remark } : row))
        })
      }
      return showRemarkDialog(draft.form, save)
    })
  }
}
