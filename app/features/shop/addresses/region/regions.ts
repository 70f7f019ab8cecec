import source from './regions.txt?raw'

export interface Area {
  /** Of six digits for a district, shorter for what holds it: 31, 3101, 310115. */
  code: string
  name: string
  areas: Area[]
}

/** Where something is, down to the district, by name and by the district's code. */
export interface ShopRegion {
  province: string
  city: string
  district: string
  areaCode: string
}

const areaFrom = (text: string, within = ''): Area => ({ code: within + text.slice(0, 2), name: text.slice(2), areas: [] })

/** All provinces with their cities and districts. The names and codes are those of @vant/area-data 2.1.0 (MIT licence). */
function readProvinces(): Area[] {
  const provinces: Area[] = []
  for (const line of source.trim().split('\n')) {
    if (line.startsWith('# ')) {
      provinces.push(areaFrom(line.slice(2)))
      continue
    }
    const province = provinces.at(-1)!
    const [city, ...districts] = line.split(' ')
    const { code, name } = areaFrom(city!, province.code)
    province.areas.push({ code, name, areas: districts.map((district) => areaFrom(district, code)) })
  }
  return provinces
}
export const provinces = readProvinces()
