import { observable, observableRef, observableShallow } from 'mobx'
import { showLoadingDuring } from '../../../core/pages/showLoadingDuring'
import { showErrorToast, showTextToast } from '../../../core/pages/toast'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { EvidenceLibEntity, EvidenceLibTypeEntity } from '../../../records/evidence'
import { any, list } from '../../../records/mapping'
import type { EvidenceItem } from './EvidenceItem'

const path = '/appapi/evidence/base'
const onFail = (text: string) => showTextToast(text)

/** Messages of a group that are being saved to its evidence library, and their category. */
export class EvidenceDraft {
  @observable accessor categoryName = ''
  /** Existing categories of the library. */
  @observableShallow accessor categories: EvidenceLibTypeEntity[] = []
  @observableShallow accessor items: EvidenceItem[]
  /** Whether any item was saved. */
  @observable accessor isSaved = false
  @observableRef private accessor pickedCategory: EvidenceLibTypeEntity | null = null

  constructor(
    private readonly groupID: string,
    items: EvidenceItem[],
    /** Number of chosen messages that can't be saved as evidence. */
    readonly skippedCount = 0,
  ) {
    this.items = items
  }

  /** Resolves to false if loading fails. */
  loadCategories = async (): Promise<boolean> => {
    const queryParams = { conversationId: this.groupID }
    const { result } = await QLYNetwork.request(list(EvidenceLibTypeEntity), `${path}/optionsList`, { queryParams, onFail })
    if (result) this.categories = result
    return result !== null
  }

  /** Deleting part of a picked category's name clears the field, because the user wants another category. */
  setCategoryName = (name: string) => {
    const isShortened = this.pickedCategory && name.length < (this.pickedCategory.value ?? '').length
    this.categoryName = isShortened ? '' : name
    this.pickedCategory = null
  }

  pick(category: EvidenceLibTypeEntity) {
    this.categoryName = category.value ?? ''
    this.pickedCategory = category
  }

  drop = (item: EvidenceItem) => {
    this.items = this.items.filter((other) => other !== item)
  }

  /** Saves all items whose content is known. Resolves to false if any are left, which the user can retry or remove. */
  save = async (): Promise<boolean> => {
    const { categoryName, pickedCategory, items } = this
    if (!categoryName) return showErrorToast('请输入证据类别')
    await showLoadingDuring(Promise.all(items.map((item) => item.whenLoaded())))
    const loadedItems = items.filter(({ content }) => content)
    if (items.length > 0 && loadedItems.length === 0) return showErrorToast('文件地址获取失败，请重试或删除')

    const params = {
      chatGroupId: this.groupID,
      categoryId: pickedCategory?.key ?? null,
      categoryName,
      evidences: loadedItems.map(({ record }) => record),
    }
    const hasHappened = () => this.isInLibrary(loadedItems)
    const request = QLYNetwork.request(any, `${path}/addEvidence`, { method: 'post', params, isChange: true, hasHappened })
    const { succeeded, msg } = await showLoadingDuring(request)
    if (!succeeded) return showErrorToast(msg || '未知错误')
    this.isSaved = true
    this.items = this.items.filter((item) => !loadedItems.includes(item))
    if (this.items.length === 0) {
      showTextToast(msg || '操作成功')
      return true
    }
    showTextToast(`已存入${loadedItems.length}条，其余${this.items.length}条获取失败`)
    // The remaining items go to the same category, which may have been created just now.
    const category = await this.findCategory(categoryName)
    if (category && this.categoryName === categoryName) this.pickedCategory = category
    return false
  }

  private async findCategory(name: string) {
    await this.loadCategories()
    return this.categories.find(({ value }) => value === name)
  }

  private async isInLibrary(items: EvidenceItem[]): Promise<boolean> {
    const category = this.pickedCategory ?? (await this.findCategory(this.categoryName))
    if (!category) return false
    const queryParams = { conversionId: this.groupID, categoryId: category.key, pageNum: 1, pageSize: 100 }
    const { result } = await QLYNetwork.request(EvidenceLibEntity, `${path}/getEvidenceList`, { queryParams })
    return items.every(({ content }) => result?.keywordsList?.some(({ evidenceContent }) => evidenceContent === content))
  }
}
