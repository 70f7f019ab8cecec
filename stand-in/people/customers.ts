/*
 * Generates example customers whose data follow from their index, so that the same count gives the
 * same people. The owner is chosen first, since it decides whether there can be memberships. These
 * in turn determine the status and the time since which the customer is known.
 */
import dayjs from 'dayjs'
import { clientTypes, evidenceOptions, intentionLevels } from '../customers/options'
import { cyclicEntry } from '../shared/cyclicEntry'
import { portrait } from '../shared/drawings'
import { formatTime } from '../shared/times'
import { createExampleMemberships, type Membership } from './memberships'
import { personName } from './names'
import type { Team } from './users'

export interface Customer {
  id: number
  imUserId: string
  name: string
  mobile: string
  avatar: string
  company: string
  province: string
  city: string
  /** User id of the customer's salesperson. null in the public pool. */
  ownerId: string | null
  /**
   * Also the key into `issues`, so the two must use the same words.
   */
  userType: '个人' | '企业'
  clientType: string
  /** A letter from "A" to "D". */
  intentionLevel: string
  userIssue: string
  evidence: string
  wechat: string
  address: string
  /** "1" intended, "2" awaiting a visit, "3" deal made, "4" invalid. */
  status: '1' | '2' | '3' | '4'
  createTime: string
  /** The earliest first. Not empty if the status is "3". */
  memberships: Membership[]
}

const cities = [
  ['上海市', '上海市'],
  ['浙江省', '杭州市'],
  ['江苏省', '苏州市'],
  ['广东省', '深圳市'],
  ['四川省', '成都市'],
] as const
const trades = ['商贸', '科技', '建筑', '物流', '餐饮', '服饰']
const streets = ['人民路', '解放路', '建设大道', '中山路', '科技园路']
const issues = {
  个人: [
    '朋友借款八万元逾期一年，希望起诉要回',
    '公司拖欠三个月工资，想申请劳动仲裁',
    '离婚财产分割，需要律师起草协议',
    '装修公司停工失联，要求退还定金',
    '交通事故赔偿谈不拢，咨询诉讼费用',
  ],
  企业: [
    '供应商货款四十万元未付，需要发律师函',
    '想为公司请一位常年法律顾问',
    '新签的供货合同需要审核',
    '员工离职带走客户资料，咨询如何维权',
    '商标被同行抢注，希望提出异议',
  ],
} as const
/** Status of customers without a membership. Each digit is for six customers in a row. */
const stages = '1111214111' as const

/** Creates the example customers. Only their times differ from start to start. */
export function createCustomers({ seller, agent, director }: Team, count: number): Customer[] {
  // Running counts of customers with an owner and of those without memberships. They rely on the
  // customers being created in index order.
  let [ownedCount, newCount] = [0, 0]
  return Array.from({ length: count }, (_, index): Customer => {
    const id = 5001 + index
    const name = personName('customer', index)
    const userType = index % 5 < 3 ? '个人' : '企业'
    const [province, city] = cyclicEntry(cities, index)
    // Indexes 5, 11, 17 and so on go to the public pool.
    const ownerId = index % 6 === 5 ? null : cyclicEntry([seller, agent, director], index).userId
    // The count skips the pool: index 6 is owned customer 5, whose entry in `buyers` is "d", a
    // trial membership.
    const memberships = ownerId ? createExampleMemberships(ownedCount++, userType === '企业', ownerId) : []
    // Applies only without memberships, as any membership makes the status "3". Indexes 24 to 28
    // take the fifth digit, "2", while index 29 is in the pool and stays "1".
    const stage = ownerId ? (cyclicEntry([...stages], Math.floor(index / 6)) as Customer['status']) : '1'
    // A buyer is known from three days before the first purchase. The others are spaced 31 hours
    // apart: 2, 33, 64 hours ago and so on.
    const knownSince = memberships[0] ? dayjs(memberships[0].createTime).subtract(3, 'day') : dayjs().subtract(2 + newCount++ * 31, 'hour')
    // In the address, `|| 8` replaces a house number of 0, which index 0 would otherwise get.
    return {
      id,
      imUserId: `c${id}`,
      name,
      mobile: `139${String(10000000 + index * 7919).slice(0, 8)}`,
      avatar: portrait(name, '#7A8BA6'),
      company: `${city.slice(0, -1)}${name[0]}氏${cyclicEntry(trades, index)}有限公司`,
      province,
      city,
      ownerId,
      userType,
      clientType: cyclicEntry(clientTypes, index * 3 + 1)[1],
      intentionLevel: cyclicEntry(intentionLevels, index * 7 + Math.floor(index / 4))[0],
      userIssue: cyclicEntry(issues[userType], index),
      evidence: cyclicEntry(evidenceOptions, index)[1],
      wechat: index % 3 === 0 ? '' : `wx_${id}`,
      address: `${cyclicEntry(streets, index)}${(index * 37) % 400 || 8}号`,
      status: memberships.length ? '3' : stage,
      createTime: formatTime(knownSince),
      memberships,
    }
  })
}
