import { useCascaderAreaData as readAreas } from '@vant/area-data'

export interface AdministrativeArea {
  /** Two digits for a province, four for a city, six for a district: 31, 3101, 310115. */
  code: string
  name: string
  areas: AdministrativeArea[]
}

/** A region down to the district: all names, and the district's code. */
export interface ShopRegion {
  province: string
  city: string
  district: string
  areaCode: string
}

type AreaData = ReturnType<typeof readAreas>

const areasFrom = (data: AreaData, digits = 2): AdministrativeArea[] =>
  data.map(({ text, value, children = [] }) => ({ code: value.slice(0, digits), name: text, areas: areasFrom(children, digits + 2) }))

/** All provinces with their cities and districts. */
export const provinces = areasFrom(readAreas())
