import type { BusinessDivisionEntity } from '../../../records/deals'
import type { TypeLevel } from '../shared/TypeLevel'

export const contractConfirmations = { 是: '1', 否: '0', 全部: '2' }

/** Which paying users are looked for as long as the user has said nothing. */
export const startingFilter = {
  mobile: '',
  nickname: '',
  saleNickName: '',
  userType: null as TypeLevel | null,
  vipType: null as TypeLevel | null,
  businessDivisionTypes: [] as string[],
  productLineTypes: [] as string[],
  isContractConfirm: contractConfirmations.全部,
  startTime: '',
  endTime: '',
}
export type DealFilter = typeof startingFilter
export type BusinessTypes = Pick<DealFilter, 'businessDivisionTypes' | 'productLineTypes'>

export function paramsOf(filter: DealFilter) {
  const { mobile, nickname, saleNickName, userType, vipType, isContractConfirm, startTime, endTime } = filter
  return {
    mobile,
    nickname,
    saleNickName,
    vipType: vipType?.value ?? null,
    isContractConfirm: isContractConfirm === contractConfirmations.全部 ? null : isContractConfirm,
    businessDivisionTypes: [...filter.businessDivisionTypes],
    productLineTypes: [...filter.productLineTypes],
    userType: userType?.value ?? null,
    ...(endTime && { vipEndTime: endTime }),
    ...(startTime && { vipBeginTime: startTime }),
  }
}

/** The chosen divisions and product lines as a text, in the order in which they are offered. */
export function businessTypesText(
  { businessDivisionTypes, productLineTypes }: BusinessTypes,
  divisions: readonly BusinessDivisionEntity[],
) {
  return divisions
    .flatMap(({ dictValue, dictLabel, children }) => [
      ...(businessDivisionTypes.includes(String(dictValue)) ? [dictLabel] : []),
      ...(children ?? [])
        .filter((line) => productLineTypes.includes(String(line.dictValue)))
        .map((line) => `${dictLabel}-${line.dictLabel}`),
    ])
    .join('、')
}
