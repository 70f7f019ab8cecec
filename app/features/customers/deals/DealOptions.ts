import { observable } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import { BillDictEntity } from '../../../records/configuration'
import { BusinessDivisionEntity, DealListParamEntity } from '../../../records/deals'
import { list } from '../../../records/mapping'
import { type TypeLevel, typeLevelsOf } from '../shared/TypeLevel'

const quietly = { showLoadAnimation: false }

/** What paying users can be filtered by, and the names of what they have bought. */
export class DealOptions {
  @observable accessor userTypes: TypeLevel[] = []
  @observable accessor vipTypes: TypeLevel[] = []
  @observable accessor productLines: TypeLevel[] = []
  @observable accessor businessDivisions: BusinessDivisionEntity[] = []

  constructor(private readonly controller: BaseController) {}

  load() {
    void this.loadTypes()
    void this.loadProductLines()
    void this.loadDivisions()
  }

  async loadTypes() {
    const { result } = await this.controller.getRequest(DealListParamEntity, '/appapi/agentClient/returnType', quietly)
    if (result?.userTypeResList) this.userTypes = typeLevelsOf(result.userTypeResList)
    if (result?.userVipTypeResList) this.vipTypes = typeLevelsOf(result.userVipTypeResList)
  }

  private async loadProductLines() {
    const params = { dictType: 'product_line_type' }
    const { result } = await this.controller.getRequest(list(BillDictEntity), '/appapi/dict/type/list', { params, ...quietly })
    if (result) this.productLines = typeLevelsOf(result)
  }

  async loadDivisions() {
    const path = '/appapi/userVipFollow/getBusinessDivisionType'
    const { result } = await this.controller.getRequest(list(BusinessDivisionEntity), path, quietly)
    if (result) this.businessDivisions = result
  }
}

/** The name of the option with a value; empty when there is none. */
export const getDictLabel = (value: string | number | null, options: readonly TypeLevel[]) =>
  (value !== null && options.find((option) => option.value === String(value))?.name) || ''
