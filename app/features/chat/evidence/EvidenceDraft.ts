import { observable, observableRef, observableShallow } from 'mobx'
import { refuse, showTextToast } from '../../../core/pages/toast'
import { waitFor } from '../../../core/pages/waitFor'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { EvidenceLibEntity, EvidenceLibTypeEntity } from '../../../records/evidence'
import { any, list } from '../../../records/mapping'
import type { EvidenceItem } from './EvidenceItem'

const path = '/appapi/evidence/base'
const onFail = (text: string) => showTextToast(text)

/** What is about to go from a group's chat into its evidence library, and under which category. */
export class EvidenceDraft {
  @observable accessor categoryName = ''
  /** Those that are there already. */
  @observableShallow accessor categories: EvidenceLibTypeEntity[] = []
  @observableShallow accessor items: EvidenceItem[]
  /** Some of it stands in the library. */
  @observable accessor isSaved = false
  @observableRef private accessor picked: EvidenceLibTypeEntity | null = null

  constructor(
    private readonly groupID: string,
    items: EvidenceItem[],
    /** How many of the chosen messages the library can't hold. */
    readonly leftOut = 0,
  ) {
    this.items = items
  }

  /** Answers whether the back end has told them. */
  loadCategories = async (): Promise<boolean> => {
    const queryParams = { conversationId: this.groupID }
    const { result } = await QLYNetwork.request(list(EvidenceLibTypeEntity), `${path}/optionsList`, { queryParams, onFail })
    if (result) this.categories = result
    return result !== null
  }

  /** Who deletes from a picked name wants another one: it goes as a whole. */
  writeName = (name: string) => {
    const isCut = this.picked && name.length < (this.picked.value ?? '').length
    this.categoryName = isCut ? '' : name
    this.picked = null
  }

  pick(category: EvidenceLibTypeEntity) {
    this.categoryName = category.value ?? ''
    this.picked = category
  }

  drop = (item: EvidenceItem) => {
    this.items = this.items.filter((other) => other !== item)
  }

  /** Saves what can be saved, and answers whether that was all. The rest stays, to be tried again or dropped. */
  save = async (): Promise<boolean> => {
    const { categoryName, picked, items } = this
    if (!categoryName) return refuse('请输入证据类别')
    await waitFor(Promise.all(items.map((item) => item.settled())))
    const ready = items.filter(({ content }) => content)
    if (items.length > 0 && ready.length === 0) return refuse('文件地址获取失败，请重试或删除')

    const params = {
      chatGroupId: this.groupID,
      categoryId: picked?.key ?? null,
      categoryName,
      evidences: ready.map(({ record }) => record),
    }
    const hasHappened = () => this.isInLibrary(ready)
    const sent = QLYNetwork.request(any, `${path}/addEvidence`, { method: 'post', params, once: true, hasHappened })
    const { succeeded, msg } = await waitFor(sent)
    if (!succeeded) return refuse(msg || '未知错误')
    this.isSaved = true
    this.items = this.items.filter((item) => !ready.includes(item))
    if (this.items.length === 0) {
      showTextToast(msg || '操作成功')
      return true
    }
    showTextToast(`已存入${ready.length}条，其余${this.items.length}条获取失败`)
    // The rest goes to the same category, which may have begun with what was saved.
    const category = await this.categoryNamed(categoryName)
    if (category && this.categoryName === categoryName) this.picked = category
    return false
  }

  private async categoryNamed(name: string) {
    await this.loadCategories()
    return this.categories.find(({ value }) => value === name)
  }

  private async isInLibrary(items: EvidenceItem[]): Promise<boolean> {
    const category = this.picked ?? (await this.categoryNamed(this.categoryName))
    if (!category) return false
    const queryParams = { conversionId: this.groupID, categoryId: category.key, pageNum: 1, pageSize: 100 }
    const { result } = await QLYNetwork.request(EvidenceLibEntity, `${path}/getEvidenceList`, { queryParams })
    return items.every(({ content }) => result?.keywordsList?.some(({ evidenceContent }) => evidenceContent === content))
  }
}
