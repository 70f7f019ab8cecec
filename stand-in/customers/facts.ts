import dayjs from 'dayjs'
import { entryOf } from '../shared/entryOf'
import { timeText } from '../shared/times'
import { businessDivisions, clientTypes, evidences, intentionLevels } from './options'

/** What a customer has bought. */
export interface Membership {
  businessDivisionType: number
  productLineType: number
  vipType: number
  createTime: string
  /** Null until the customer begins to use it. */
  startDate: string | null
  endDate: string | null
  isContractConfirm: 0 | 1
  /** "3" is a company of the customer's. */
  holder: '1' | '3'
  /** What was paid for it; the first ones had the usual price. */
  sale?: { amount: number; fee: number }
}

/** What the salespeople have noted about a customer. */
export interface CustomerFacts {
  userType: '个人' | '企业'
  clientType: string
  /** The value of an intention level. */
  intentionLevel: string
  userIssue: string
  evidence: string
  wechat: string
  address: string
  /** "1" intended, "2" awaiting an outbound visit, "3" deal made, "4" invalid. */
  status: '1' | '2' | '3' | '4'
  createTime: string
  /** Those who have made a deal have at least one. */
  memberships: Membership[]
}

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
const streets = ['人民路', '解放路', '建设大道', '中山路', '科技园路']
const stages = '1131214131'

/** The same for a customer at every start, but for the clock. */
export function customerFacts(index: number, isInPool: boolean): CustomerFacts {
  const userType = index % 5 < 3 ? '个人' : '企业'
  const createdAt = dayjs().subtract(2 + index * 31, 'hour')
  const status = isInPool ? '1' : (entryOf([...stages], Math.floor(index / 6)) as CustomerFacts['status'])
  return {
    userType,
    clientType: entryOf(clientTypes, index * 3 + 1)[1],
    intentionLevel: entryOf(intentionLevels, index * 7 + Math.floor(index / 4))[0],
    userIssue: entryOf(issues[userType], index),
    evidence: entryOf(evidences, index)[1],
    wechat: index % 3 === 0 ? '' : `wx_${5001 + index}`,
    address: `${entryOf(streets, index)}${(index * 37) % 400 || 8}号`,
    status,
    createTime: timeText(createdAt),
    memberships: status === '3' ? memberships(index, userType, createdAt) : [],
  }
}

function memberships(index: number, userType: CustomerFacts['userType'], createdAt: dayjs.Dayjs): Membership[] {
  const buy = (place: number): Membership => {
    const division = place === 0 ? businessDivisions[0]! : entryOf(businessDivisions, 1 + (index % 2))
    const line = division.children[userType === '个人' ? 0 : 1]!
    const boughtAt = createdAt.add(3 + place * 20, 'hour')
    const isStarted = (index + place) % 4 !== 3
    const months = entryOf([12, 1, 3], index + place)
    return {
      businessDivisionType: division.dictValue,
      productLineType: line.dictValue,
      vipType: 1 + ((index + place) % 3),
      createTime: timeText(boughtAt),
      startDate: isStarted ? boughtAt.format('YYYY-MM-DD') : null,
      endDate: isStarted ? boughtAt.add(months, 'month').format('YYYY-MM-DD') : null,
      isContractConfirm: index % 3 === 0 ? 0 : 1,
      holder: '1',
    }
  }
  return index % 2 ? [buy(0)] : [buy(0), buy(1)]
}
