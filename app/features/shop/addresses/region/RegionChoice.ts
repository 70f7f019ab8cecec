import { observable } from 'mobx'
import { type AdministrativeArea, provinces, type ShopRegion } from './regions'

const levelCount = 3

/** Returns the index of the area in each column, or 0 where its code is unknown. */
function indexesOf(areaCode: string): number[] {
  const indexes: number[] = []
  let areas = provinces
  for (let level = 0; level < levelCount; level++) {
    const index = areas.findIndex(({ code }) => areaCode.startsWith(code))
    indexes.push(Math.max(index, 0))
    areas = areas[indexes.at(-1)!]!.areas
  }
  return indexes
}

/** The state of the region picker: a province, one of its cities, and one of that city's districts. */
export class RegionChoice {
  @observable accessor selectedIndexes: number[]

  constructor(areaCode = '') {
    this.selectedIndexes = indexesOf(areaCode)
  }

  get columns(): AdministrativeArea[][] {
    const [province, city] = this.selectedIndexes as [number, number]
    return [provinces, provinces[province]!.areas, provinces[province]!.areas[city]!.areas]
  }

  /** Selects an area in one column, and the first area in each column to its right. */
  select(level: number, index: number) {
    this.selectedIndexes = this.selectedIndexes.map((oldIndex, column) => (column < level ? oldIndex : column === level ? index : 0))
  }

  get region(): ShopRegion {
    const [province, city, district] = this.columns.map((areas, level) => areas[this.selectedIndexes[level]!]!) as [
      AdministrativeArea,
      AdministrativeArea,
      AdministrativeArea,
    ]
    return { province: province.name, city: city.name, district: district.name, areaCode: district.code }
  }
}
