import { evidenceTypes } from '../../../app/records/evidence'

export interface Debtor {
  id: number
  groupId: string
  name: string
}

export interface Category {
  id: number
  groupId: string
  /** Whose it is: 1 the legal department's, 2 the salespeople's. */
  type: number
  name: string
  debtor: Debtor | null
}

export interface Evidence {
  id: number
  category: Category
  evidenceType: number
  /** The text, or where the file lies: its address or its key in the storage. */
  evidenceContent: string
  evidenceFileName: string
  evidenceSnapshot: string
  sender: string
  avatar: string
  sendTime: string
  createBy: string
  createTime: string
  remark: string
  /** Of the chat message that it was. */
  msgId?: string
}

const hasId = (id: unknown) => (one: { id: number }) => String(one.id) === String(id)

/** What has been filed for all groups. */
export class EvidenceLibrary {
  private nextId = 100_001

  constructor(
    readonly debtors: Debtor[],
    /** What was added last stands first, here and in the evidence. */
    private categories: Category[],
    private evidence: Evidence[],
  ) {}

  debtorWith = (id: unknown) => this.debtors.find(hasId(id)) ?? null
  categoryWith = (id: unknown) => this.categories.find(hasId(id))
  evidenceWith = (id: unknown) => this.evidence.find(hasId(id))

  evidenceIn(category: Category) {
    return this.evidence.filter((item) => item.category === category)
  }

  categoriesOf(groupId: string | undefined) {
    return this.categories.filter((category) => category.groupId === groupId)
  }

  /** Whether the words occur in a category's name or in anything that is in it. */
  isFound(category: Category, words: string) {
    const texts = this.evidenceIn(category).flatMap(({ evidenceType, evidenceContent, evidenceFileName, remark }) => [
      evidenceFileName,
      remark,
      evidenceType === evidenceTypes.text ? evidenceContent : '',
    ])
    return [category.name, ...texts].some((text) => text.includes(words))
  }

  addCategory(category: Omit<Category, 'id'>): Category {
    const added = { ...category, id: this.nextId++ }
    this.categories.unshift(added)
    return added
  }

  /** What comes again, an upload or a chat message, belongs to a request whose answer was lost. */
  add(item: Omit<Evidence, 'id'>) {
    const isUpload = item.evidenceType !== evidenceTypes.text && !/^\w+:/.test(item.evidenceContent)
    const isHere = this.evidenceIn(item.category).some(
      ({ evidenceContent, msgId }) => (isUpload && evidenceContent === item.evidenceContent) || (item.msgId && msgId === item.msgId),
    )
    if (!isHere) this.evidence.unshift({ ...item, id: this.nextId++ })
  }

  deleteCategory(category: Category) {
    this.categories = this.categories.filter((other) => other !== category)
    this.evidence = this.evidence.filter((item) => item.category !== category)
  }

  deleteEvidence(item: Evidence) {
    this.evidence = this.evidence.filter((other) => other !== item)
  }
}
