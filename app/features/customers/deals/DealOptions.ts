import type { BaseController } from '../../../core/BaseController'
import type { BillDictEntity } from '../../../records/configuration'
import { BusinessDivisionEntity, DealListParamEntity } from '../../../records/deals'
import { list } from '../../../records/mapping'
import { dictionaryOptions, RemoteOptions } from '../../../ui/choices/RemoteOptions'
import { chooseTypeLevel } from '../shared/chooseTypeLevel'
import { type TypeLevel, typeLevelsOf } from '../shared/TypeLevel'

/** The choices for filtering paying users, and the names of their memberships. */
export class DealOptions {
  private readonly typeOptions: RemoteOptions<DealListParamEntity>
  private readonly productLineOptions: RemoteOptions<BillDictEntity[]>
  readonly divisions: RemoteOptions<BusinessDivisionEntity[]>

  constructor(controller: BaseController) {
    this.typeOptions = new RemoteOptions(controller, DealListParamEntity, '/appapi/agentClient/returnType')
    this.productLineOptions = dictionaryOptions(controller, 'product_line_type')
    this.divisions = new RemoteOptions(controller, list(BusinessDivisionEntity), '/appapi/userVipFollow/getBusinessDivisionType')
  }

  get userTypes() {
    return typeLevelsOf(this.typeOptions.value?.userTypeResList)
  }
  get vipTypes() {
    return typeLevelsOf(this.typeOptions.value?.userVipTypeResList)
  }
  get productLines() {
    return typeLevelsOf(this.productLineOptions.value)
  }
  get businessDivisions() {
    return this.divisions.value ?? []
  }

  /** Loads the choices that are missing. With `again`, also reloads the types of users and memberships. */
  load({ again = false } = {}) {
    if (again || !this.typeOptions.value) void this.typeOptions.preload()
    for (const options of [this.productLineOptions, this.divisions]) if (!options.value) void options.preload()
  }

  /** Opens a picker. Missing choices are loaded first. */
  choose = (kind: 'userTypes' | 'vipTypes'): Promise<TypeLevel | undefined> => this.typeOptions.choose(() => chooseTypeLevel(this[kind]))
}

/** Returns the name of the option with this value, or ''. */
export const getDictLabel = (value: string | number | null, options: readonly TypeLevel[]) =>
  (value !== null && options.find((option) => option.value === String(value))?.name) || ''
