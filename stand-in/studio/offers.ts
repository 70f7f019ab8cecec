/*
 * Holds what the studio sells, points and memberships, and prepares a membership for display. The
 * lists are plain data with prices and contents. membershipRow turns one entry into the app's
 * form: it describes the included uses by type of service and draws the posters as SVG images, one
 * of them with the entry's own points.
 */
import { svgAddress } from '../shared/drawings'
import { type IconName, signIcon } from '../shared/icons'
import type { ServiceType } from './services'

export const pointsForYuan = 10

/**
 * Bought and free points are kept apart: the second offer has 500 and 50 more for 49.
 */
export const pointsGoods = [
  { id: 1, points: 100, givePoints: 0, price: 9.9 },
  { id: 2, points: 500, givePoints: 50, price: 49 },
  { id: 3, points: 1000, givePoints: 150, price: 95 },
  { id: 4, points: 3000, givePoints: 600, price: 268 },
]

interface Membership {
  id: number
  name: string
  price: number
  /**
   * Follows the monthly price of 59 in the list below: 3 months give 177, and 12 months give 708.
   */
  originalPrice: number
  points: number
  /**
   * The app receives this as "duration".
   */
  months: number
  /**
   * Empty if the offer has no mark.
   */
  cornerMark: string
  isDefault: boolean
  /**
   * The record type demands a number for each type of service, so the descriptions in
   * membershipRow find one for each equity.
   */
  uses: Record<ServiceType, number>
}

export const memberships: Membership[] = [
  {
    id: 1,
    name: '月度会员',
    price: 39.9,
    originalPrice: 59,
    points: 200,
    months: 1,
    cornerMark: '',
    isDefault: false,
    uses: { 1: 1, 2: 10, 3: 1, 5: 50 },
  },
  {
    id: 2,
    name: '季度会员',
    price: 99,
    originalPrice: 177,
    points: 700,
    months: 3,
    cornerMark: '多数人选择',
    isDefault: true,
    uses: { 1: 2, 2: 40, 3: 2, 5: 200 },
  },
  {
    id: 3,
    name: '年度会员',
    price: 299,
    originalPrice: 708,
    points: 3000,
    months: 12,
    cornerMark: '最划算',
    isDefault: false,
    uses: { 1: 6, 2: 200, 3: 6, 5: 1000 },
  },
]

/**
 * The order here is the order in the app. The type serves both as the id of the row and as the key
 * into a membership's uses: type 2 of the quarterly membership reads 40.
 */
const equities: [type: ServiceType, name: string, icon: IconName][] = [
  [1, '分身克隆', 'person'],
  [2, '创作视频', 'page'],
  [3, '音色克隆', 'megaphone'],
  [5, '文案助手', 'bag'],
]

/**
 * The texts go into the markup as they are, so they mustn't contain "<" or "&". The two colours
 * run from left to right. The card has a fixed size and the lines don't wrap, so both texts have
 * to be short.
 */
function createPoster(name: string, line: string, [left, right]: [string, string]) {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="690" height="136"><defs><linearGradient id="g"><stop stop-color="${left}"/><stop offset="1" stop-color="${right}"/></linearGradient></defs><rect width="690" height="136" rx="16" fill="url(#g)"/><circle cx="620" cy="20" r="110" fill="white" opacity=".12"/><g font-family="sans-serif" fill="#4a2c10"><text x="64" y="64" font-size="34" font-weight="bold">${name}</text><text x="64" y="104" font-size="23" opacity=".8">${line}</text></g></svg>`
  return svgAddress(svg)
}

/** Returns a membership as the app shows it for sale. */
export const membershipRow = ({ uses, months, ...goods }: Membership) => ({
  ...goods,
  duration: months,
  vipCardId: 1,
  equityList: equities.map(([type, name, icon]) => ({
    id: type,
    name,
    description: `${uses[type]}次`,
    icon: signIcon(icon, '#a8763e'),
  })),
  benefitList: [
    { id: 1, name: '会员助手', poster: createPoster('会员专属文案助手', '朋友圈、直播话术，一键生成', ['#fbe6c4', '#eec489']) },
    { id: 2, name: '赠送点数', poster: createPoster(`开通即送${goods.points}点`, '克隆与创作都能用', ['#f7dccb', '#e6ab8d']) },
    { id: 3, name: '优先合成', poster: '' },
  ],
})
