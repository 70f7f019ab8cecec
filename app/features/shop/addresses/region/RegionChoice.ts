import { observable } from 'mobx'
import { type Area, provinces, type ShopRegion } from './regions'

const levels = 3

/** The place of an area in each column, as far as its code is known; else the first one. */
function placesOf(areaCode: string): number[] {
  const places: number[] = []
  let areas = provinces
  for (let level = 0; level < levels; level++) {
    const place = areas.findIndex(({ code }) => areaCode.startsWith(code))
    places.push(Math.max(place, 0))
    areas = areas[places.at(-1)!]!.areas
  }
  return places
}

/** A province, one of its cities and one of that city's districts, which turn with each other. */
export class RegionChoice {
  @observable accessor places: number[]

  constructor(areaCode = '') {
    this.places = placesOf(areaCode)
  }

  get columns(): Area[][] {
    const [province, city] = this.places as [number, number]
    return [provinces, provinces[province]!.areas, provinces[province]!.areas[city]!.areas]
  }

  /** What lies within another province or city begins at its first. */
  turn(level: number, place: number) {
    this.places = this.places.map((former, column) => (column < level ? former : column === level ? place : 0))
  }

  get region(): ShopRegion {
    const [province, city, district] = this.columns.map((areas, level) => areas[this.places[level]!]!) as [Area, Area, Area]
    return { province: province.name, city: city.name, district: district.name, areaCode: district.code }
  }
}
