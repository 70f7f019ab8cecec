import type { BaseController } from '../../../core/BaseController'
import type { BillDictEntity } from '../../../records/configuration'
import { BusinessDivisionEntity, DealListParamEntity } from '../../../records/deals'
import { list } from '../../../records/mapping'
import { Offered, offeredDictionary } from '../../../ui/choices/Offered'
import { chooseTypeLevel } from '../shared/chooseTypeLevel'
import { type TypeLevel, typeLevelsOf } from '../shared/TypeLevel'

/** What paying users can be filtered by, and the names of what they have bought. */
export class DealOptions {
  private readonly types: Offered<DealListParamEntity>
  private readonly lines: Offered<BillDictEntity[]>
  readonly divisions: Offered<BusinessDivisionEntity[]>

  constructor(controller: BaseController) {
    this.types = new Offered(controller, DealListParamEntity, '/appapi/agentClient/returnType')
    this.lines = offeredDictionary(controller, 'product_line_type')
    this.divisions = new Offered(controller, list(BusinessDivisionEntity), '/appapi/userVipFollow/getBusinessDivisionType')
  }

  get userTypes() {
    return typeLevelsOf(this.types.answer?.userTypeResList)
  }
  get vipTypes() {
    return typeLevelsOf(this.types.answer?.userVipTypeResList)
  }
  get productLines() {
    return typeLevelsOf(this.lines.answer)
  }
  get businessDivisions() {
    return this.divisions.answer ?? []
  }

  /** Asks for what has not come yet, and for the types `again` where they have. */
  load({ again = false } = {}) {
    if (again || !this.types.answer) void this.types.readAhead()
    for (const offered of [this.lines, this.divisions]) if (!offered.answer) void offered.readAhead()
  }

  /** Lets the user choose one. Those that have not come are asked for once more. */
  choose = (kind: 'userTypes' | 'vipTypes'): Promise<TypeLevel | undefined> => this.types.choose(() => chooseTypeLevel(this[kind]))
}

/** The name of the option with a value; empty when there is none. */
export const getDictLabel = (value: string | number | null, options: readonly TypeLevel[]) =>
  (value !== null && options.find((option) => option.value === String(value))?.name) || ''
