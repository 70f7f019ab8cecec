import type { BusinessDivisionEntity } from '../../../records/deals'

export interface BusinessTypes {
  businessDivisionTypes: string[]
  productLineTypes: string[]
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
        .filter((productLine) => productLineTypes.includes(String(productLine.dictValue)))
        .map((productLine) => `${dictLabel}-${productLine.dictLabel}`),
    ])
    .join('、')
}
