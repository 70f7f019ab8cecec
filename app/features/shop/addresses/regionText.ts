import type { ShopRegion } from './region/regions'

/** If the province is one of these cities, an address leaves it out, because the city itself follows. */
const cityProvinces = ['北京', '重庆', '天津', '上海', '深圳', '香港', '澳门']

type RegionNames = { [Part in 'province' | 'city' | 'district']: ShopRegion[Part] | null }

export function regionText({ province, city, district }: RegionNames): string {
  const isCity = cityProvinces.some((name) => province?.includes(name))
  return [isCity ? '' : province, city, district].join('')
}
