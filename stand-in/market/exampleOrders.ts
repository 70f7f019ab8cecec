import { areaTree } from '../shared/areaTree'
import { hoursAgo, reviewMs, runLater } from '../shared/times'
import { type Market, type MarketOrder, marketOrderStatuses, maxQuotes } from './Market'
import type { Member } from './members'
import { offerOf } from './simulatedMembers'

type Case = [type: number, kind: string, yuan: number | null, details: string]

const cases: Case[] = [
  [1, '代为立案', 600, '买卖合同纠纷，材料已齐全，需到法院诉讼服务中心现场递交并领取受理通知书。'],
  [2, '工商内档', 300, '查询一家有限责任公司自设立以来的全部工商内档，重点是历次股权变更与出资记录。'],
  [3, '合同纠纷', 8000, '客户与总包方签订钢材供应合同，对方拖欠货款一百二十余万元，有对账单和盖章的送货单，希望委托当地律师代理一审。'],
  [1, '代为开庭', 1500, '民间借贷纠纷一审，事实清楚，争议在利息计算。庭前提供完整代理意见，只需出庭并做好庭审笔录核对，当天反馈情况。'],
  [2, '不动产档案', 500, '查询被执行人名下一套住宅的抵押、查封情况，可提供立案通知书。'],
  [1, '会见当事人', 2000, '当事人羁押于当地看守所，需会见一次，转达家属问候，了解案件基本情况并制作会见笔录。'],
  [3, '劳动争议', 5000, '员工被违法解除劳动合同，工作年限九年，要求赔偿金及未休年假工资。'],
  [2, '户籍信息', null, '已知姓名与身份证号码，调取被告户籍证明用于立案。'],
  [1, '阅卷复印', 400, '刑事案件已移送审查起诉，约六本卷，需要阅卷并刻录光盘。'],
  [3, '婚姻家事', 6000, '离婚纠纷，涉及两套房产和一家公司的股权分割，双方就子女抚养已基本达成一致。'],
  [1, '财产保全', 800, '已取得保全裁定，需与当地法院执行局对接，冻结对方银行账户两个并查封车辆一台，注意保全期限，办结后把回执拍照发来。'],
  [2, '车辆档案', 200, '查询车辆登记及抵押信息。'],
  [3, '交通事故', 4000, '行人被货车撞伤，九级伤残，交警认定对方全责，保险公司只愿赔付部分误工费。'],
  [1, '送达文书', null, '向当地一家公司当面送达律师函，拍照留证。'],
]

const cityIndexes = [8, 10, 9, 18, 22, 0, 16, 17]
const regionAt = (index: number) => {
  const province = areaTree[cityIndexes[index % cityIndexes.length]!]!
  const city = province.children[(index * 3) % province.children.length]!
  return { provinceCode: province.areaCode, provinceName: province.areaName, cityCode: city.areaCode, cityName: city.areaName }
}

/** Publishes one of the example cases, in one of the cities. */
function publishCase(market: Market, publisher: Member, index: number, hours: number): MarketOrder {
  const [type, bizKindName, yuan, caseDetails] = cases[index % cases.length]!
  const isAgency = type === 3
  return market.publish({
    ...regionAt(index),
    publisher,
    lawMarketTopBizKindId: type,
    bizKindName,
    caseDetails,
    budgetAmount: isAgency ? null : yuan,
    subjectAmount: isAgency ? yuan! * 25 : null,
    caseSourceAmount: isAgency ? yuan : null,
    availableDataList: type === 2 ? ['姓名', '身份证号码'] : [],
    specialRequirementList: type === 2 ? ['拍照回传'] : [],
    createTime: hoursAgo(hours),
  })
}

const offerAll = (market: Market, order: MarketOrder, lawyers: Member[], hours: number) =>
  lawyers.map((lawyer, index) => market.addQuote(order, lawyer, offerOf(order, order.id + index), hoursAgo(hours - 1 - index * 0.2)))

/** Gives an order its status. If it is under way or done, the quote at index `quoteIndex` is the hired lawyer's. */
function moveTo(market: Market, order: MarketOrder, status: number, quoteIndex: number, hours: number) {
  const quote = order.quotes[quoteIndex]
  if (quote && (status === marketOrderStatuses.underWay || status === marketOrderStatuses.done)) {
    market.hire(order, quote, quote.price)
    if (status === marketOrderStatuses.done) market.complete(order, hoursAgo(hours / 2))
  } else order.status = status
}

const ownStatuses = [0, 1, 2, 0, 3, 4, 1, 2, 2, 0, 2, 4]
const takenStatuses = [0, 1, 2, 2, 0, 4, 2, 1, 2, 2, 2, 3, 2]

/** Fills the marketplace with example orders: the users' own in every status, and those of simulated lawyers. */
export function publishExampleOrders(market: Market) {
  const simulatedMembers = market.members.filter(({ user }) => user === null)
  const marketUsers = market.members.filter(({ user }) => user?.permissions.includes('lawyer_market'))
  const lawyer = marketUsers.find(({ user }) => user!.userType === '2')!
  const pickLawyers = (start: number, count: number) =>
    Array.from({ length: count }, (_, index) => simulatedMembers[(start + index * 3) % simulatedMembers.length]!)
  const plans: { hours: number; publish: (hours: number) => void }[] = []
  const schedule = (hours: number, publish: (hours: number) => void) => plans.push({ hours, publish })

  for (let index = 0; index < 46; index++) {
    schedule(2 + index * 5, (hours) => {
      const count = index % 9 === 4 ? maxQuotes : index % 5
      offerAll(
        market,
        publishCase(market, simulatedMembers[(index * 5) % simulatedMembers.length]!, index, hours),
        pickLawyers(index, 14)
          .filter((member) => member !== simulatedMembers[(index * 5) % simulatedMembers.length])
          .slice(0, count),
        hours,
      )
    })
  }
  for (const [publisherIndex, publisher] of marketUsers.entries()) {
    for (const [index, status] of ownStatuses.entries()) {
      schedule(4 + publisherIndex + index * 31, (hours) => {
        const order = publishCase(market, publisher, index + publisherIndex * 5, hours)
        const colleagues = publisher !== lawyer && index < 3 ? [lawyer] : []
        offerAll(market, order, [...colleagues, ...(index === 9 ? [] : pickLawyers(index + publisherIndex, index ? 3 : 6))], hours)
        moveTo(market, order, status, 0, hours)
      })
    }
  }
  for (const [index, status] of [...takenStatuses, ...takenStatuses].entries()) {
    schedule(9 + index * 43, (hours) => {
      const order = publishCase(market, simulatedMembers[index % simulatedMembers.length]!, index + 3, hours)
      offerAll(market, order, [lawyer, ...pickLawyers(index + 1, 2)], hours)
      moveTo(market, order, status, index % 8 === 7 ? 1 : 0, hours)
    })
  }
  for (const { hours, publish } of plans.sort((a, b) => b.hours - a.hours)) publish(hours)

  // The lawyer has already withdrawn some of the earnings.
  const { wallets } = market
  const withdrawals: [amount: number, days: number, status: 1 | -1, text: string][] = [
    [1500, 30, 1, '已打款，请注意查收'],
    [300, 21, -1, '收款账户有误，金额已退回钱包'],
    [300, 20, 1, '已打款，请注意查收'],
    [2000, 12, 1, '已打款，请注意查收'],
  ]
  for (const [amount, days, status, text] of withdrawals)
    wallets.settle(lawyer.user!, wallets.withdraw(lawyer.user!, amount, hoursAgo(days * 24)), status, text)
  const pendingWithdrawal = wallets.withdraw(lawyer.user!, 88.5, hoursAgo(5))
  runLater(reviewMs * 5, () => wallets.settle(lawyer.user!, pendingWithdrawal, 1, '已打款，请注意查收'))
  Object.assign(wallets.of(lawyer.user!), { alipayName: lawyer.person.nickname, alipayAccount: lawyer.person.mobile })
}
