import type { ShopRegion } from './region/regions'

/** Cities that need no province to be known by. */
const knownCities = ['北京', '重庆', '天津', '上海', '深圳', '香港', '澳门']

type Names = { [Part in 'province' | 'city' | 'district']: ShopRegion[Part] | null }

export function regionText({ province, city, district }: Names): string {
  const isKnown = knownCities.some((name) => province?.includes(name))
  return [isKnown ? '' : province, city, district].join('')
}
