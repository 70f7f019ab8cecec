import type { BaseController } from '../../../core/BaseController'
import type { BillDictEntity } from '../../../records/configuration'
import { BusinessDivisionEntity, DealListParamEntity } from '../../../records/deals'
import { list } from '../../../records/mapping'
import { dictionaryOptions, RemoteOptions } from '../../../ui/choices/RemoteOptions'
import { chooseTypeLevel } from '../shared/chooseTypeLevel'
import { type TypeLevel, typeLevelsOf } from '../shared/TypeLevel'

/** The choices for filtering paying users, and the names of their memberships. */
export class DealOptions {
  private readonly types: RemoteOptions<DealListParamEntity>
  private readonly lines: RemoteOptions<BillDictEntity[]>
  readonly divisions: RemoteOptions<BusinessDivisionEntity[]>

  constructor(controller: BaseController) {
    this.types = new RemoteOptions(controller, DealListParamEntity, '/appapi/agentClient/returnType')
    this.lines = dictionaryOptions(controller, 'product_line_type')
    this.divisions = new RemoteOptions(controller, list(BusinessDivisionEntity), '/appapi/userVipFollow/getBusinessDivisionType')
  }

  get userTypes() {
    return typeLevelsOf(this.types.value?.userTypeResList)
  }
  get vipTypes() {
    return typeLevelsOf(this.types.value?.userVipTypeResList)
  }
  get productLines() {
    return typeLevelsOf(this.lines.value)
  }
  get businessDivisions() {
    return this.divisions.value ?? []
  }

  /** Loads the choices that are missing. With `again`, also reloads the types of users and memberships. */
  load({ again = false } = {}) {
    if (again || !this.types.value) void this.types.preload()
    for (const offered of [this.lines, this.divisions]) if (!offered.value) void offered.preload()
  }

  /** Opens a picker. Missing choices are loaded first. */
  choose = (kind: 'userTypes' | 'vipTypes'): Promise<TypeLevel | undefined> => this.types.choose(() => chooseTypeLevel(this[kind]))
}

/** Returns the name of the option with this value, or ''. */
export const getDictLabel = (value: string | number | null, options: readonly TypeLevel[]) =>
  (value !== null && options.find((option) => option.value === String(value))?.name) || ''
