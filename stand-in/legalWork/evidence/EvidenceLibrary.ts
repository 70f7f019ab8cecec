import { evidenceTypes } from '../../../app/records/evidence'

export interface Debtor {
  id: number
  groupId: string
  name: string
}

export interface EvidenceCategory {
  id: number
  groupId: string
  /** Who manages the category: 1 the legal department, 2 the salespeople. */
  type: number
  name: string
  debtor: Debtor | null
}

export interface Evidence {
  id: number
  category: EvidenceCategory
  evidenceType: number
  /** The text itself, or the file's address or storage key. */
  evidenceContent: string
  evidenceFileName: string
  evidenceSnapshot: string
  sender: string
  avatar: string
  sendTime: string
  createBy: string
  createTime: string
  remark: string
  /** Id of the chat message that was saved as evidence. */
  msgId?: string
}

const hasId = (id: unknown) => (item: { id: number }) => String(item.id) === String(id)

/** Evidence of all groups, by category. */
export class EvidenceLibrary {
  private nextId = 100_001

  constructor(
    readonly debtors: Debtor[],
    /** The newest first, like `evidence`. */
    private categories: EvidenceCategory[],
    private evidence: Evidence[],
  ) {}

  debtorWith = (id: unknown) => this.debtors.find(hasId(id)) ?? null
  categoryWith = (id: unknown) => this.categories.find(hasId(id))
  evidenceWith = (id: unknown) => this.evidence.find(hasId(id))

  evidenceIn(category: EvidenceCategory) {
    return this.evidence.filter((item) => item.category === category)
  }

  categoriesOf(groupId: string | undefined) {
    return this.categories.filter((category) => category.groupId === groupId)
  }

  /** Whether the category's name or its evidence contains the words. */
  matchesSearch(category: EvidenceCategory, words: string) {
    const texts = this.evidenceIn(category).flatMap(({ evidenceType, evidenceContent, evidenceFileName, remark }) => [
      evidenceFileName,
      remark,
      evidenceType === evidenceTypes.text ? evidenceContent : '',
    ])
    return [category.name, ...texts].some((text) => text.includes(words))
  }

  addCategory(category: Omit<EvidenceCategory, 'id'>): EvidenceCategory {
    const newCategory = { ...category, id: this.nextId++ }
    this.categories.unshift(newCategory)
    return newCategory
  }

  /** Ignores uploads and chat messages that are already there, because users repeat a request whose response was lost. */
  add(item: Omit<Evidence, 'id'>) {
    const isUpload = item.evidenceType !== evidenceTypes.text && !/^\w+:/.test(item.evidenceContent)
    const isDuplicate = this.evidenceIn(item.category).some(
      ({ evidenceContent, msgId }) => (isUpload && evidenceContent === item.evidenceContent) || (item.msgId && msgId === item.msgId),
    )
    if (!isDuplicate) this.evidence.unshift({ ...item, id: this.nextId++ })
  }

  deleteCategory(category: EvidenceCategory) {
    this.categories = this.categories.filter((other) => other !== category)
    this.evidence = this.evidence.filter((item) => item.category !== category)
  }

  deleteEvidence(item: Evidence) {
    this.evidence = this.evidence.filter((other) => other !== item)
  }
}
