import { observable } from 'mobx'
import type { EvidenceBondDebtorEntity, EvidenceLibTypeEntity } from '../../../../records/evidence'
import type { CategoryType } from './CategoryType'

export type Debtor = Pick<EvidenceBondDebtorEntity, 'id' | 'name'>

/** The form for a new or an existing category. */
export class CategoryForm {
  @observable accessor name: string
  @observable accessor debtor: Debtor | null
  @observable accessor type: CategoryType | null
  /** The last automatic selection of a debtor, with the name and type that it was made for. */
  lastAutoFill: { name: string; type: CategoryType; debtor: Debtor | null; previousDebtor: Debtor | null } | null = null

  constructor(
    type: CategoryType | null,
    readonly category: EvidenceLibTypeEntity | null = null,
  ) {
    this.type = type
    this.name = category?.value ?? ''
    this.debtor = category?.bondDebtorId ? { id: category.bondDebtorId, name: category.bondDebtorName } : null
  }
}
