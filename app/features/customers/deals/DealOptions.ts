import { observable } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import { loading } from '../../../core/pages/loading'
import { watchPlace } from '../../../core/pages/navigator'
import { BillDictEntity } from '../../../records/configuration'
import { BusinessDivisionEntity, DealListParamEntity } from '../../../records/deals'
import { list } from '../../../records/mapping'
import { chooseTypeLevel } from '../shared/chooseTypeLevel'
import { type TypeLevel, typeLevelsOf } from '../shared/TypeLevel'

const withoutIndicator = { showLoadAnimation: false }

/** What paying users can be filtered by, and the names of what they have bought. */
export class DealOptions {
  @observable accessor userTypes: TypeLevel[] = []
  @observable accessor vipTypes: TypeLevel[] = []
  @observable accessor productLines: TypeLevel[] = []
  @observable accessor businessDivisions: BusinessDivisionEntity[] = []

  constructor(private readonly controller: BaseController) {}

  /** Asks for what has not come yet, and for the types `again` where they have. */
  load({ again = false } = {}) {
    if (again || !this.vipTypes.length) void this.loadTypes()
    if (!this.productLines.length) void this.loadProductLines()
    if (!this.businessDivisions.length) void this.loadDivisions()
  }

  private async loadTypes() {
    const { result } = await this.controller.getRequest(DealListParamEntity, '/appapi/agentClient/returnType', withoutIndicator)
    if (result?.userTypeResList) this.userTypes = typeLevelsOf(result.userTypeResList)
    if (result?.userVipTypeResList) this.vipTypes = typeLevelsOf(result.userVipTypeResList)
  }

  private async loadProductLines() {
    const params = { dictType: 'product_line_type' }
    const { result } = await this.controller.getRequest(list(BillDictEntity), '/appapi/dict/type/list', { params, ...withoutIndicator })
    if (result) this.productLines = typeLevelsOf(result)
  }

  /** Lets the user choose one. Those that have not come are asked for once more. */
  async choose(kind: 'userTypes' | 'vipTypes'): Promise<TypeLevel | undefined> {
    const isHere = watchPlace()
    if (!this[kind].length) await loading.during(this.loadTypes())
    if (!isHere()) return
    return chooseTypeLevel(this[kind])
  }

  async loadDivisions() {
    const path = '/appapi/userVipFollow/getBusinessDivisionType'
    const { result } = await this.controller.getRequest(list(BusinessDivisionEntity), path, withoutIndicator)
    if (result) this.businessDivisions = result
  }
}

/** The name of the option with a value; empty when there is none. */
export const getDictLabel = (value: string | number | null, options: readonly TypeLevel[]) =>
  (value !== null && options.find((option) => option.value === String(value))?.name) || ''
