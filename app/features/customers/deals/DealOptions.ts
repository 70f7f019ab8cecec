import type { BaseController } from '../../../core/BaseController'
import type { BillDictEntity } from '../../../records/configuration'
import { BusinessDivisionEntity, DealListParamEntity } from '../../../records/deals'
import { list } from '../../../records/mapping'
import { Offered, offeredDictionary } from '../../../ui/choices/Offered'
import { chooseTypeLevel } from '../shared/chooseTypeLevel'
import { type TypeLevel, typeLevelsOf } from '../shared/TypeLevel'

/** The choices for filtering paying users, and the names of their memberships. */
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

  /** Loads the choices that are missing. With `again`, also reloads the types of users and memberships. */
  load({ again = false } = {}) {
    if (again || !this.types.answer) void this.types.readAhead()
    for (const offered of [this.lines, this.divisions]) if (!offered.answer) void offered.readAhead()
  }

  /** Opens a picker. Missing choices are loaded first. */
  choose = (kind: 'userTypes' | 'vipTypes'): Promise<TypeLevel | undefined> => this.types.choose(() => chooseTypeLevel(this[kind]))
}

/** Returns the name of the option with this value, or ''. */
export const getDictLabel = (value: string | number | null, options: readonly TypeLevel[]) =>
  (value !== null && options.find((option) => option.value === String(value))?.name) || ''
