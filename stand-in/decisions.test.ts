/*
 * Checks that a decision made in one area shows up in the others: sales, upgrades, lawyer
 * applications, overdue orders, closed accounts and chat cards. Each test opens a back end as a
 * named user, sends requests as the app would, and compares the responses with each other or with
 * the world's data. Where a review is involved, the test submits first and then moves the fake
 * clock by `reviewMs`, since the outcome appears only after that time.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { type Customer, isInUse } from './people'
import { customerAccountsOf } from './selling/accounts'
import { packages } from './selling/packages'
import { reviewMs } from './shared/times'
import { openBackEnd } from './testBackEnd'

beforeEach(() => {
  // Only `setTimeout` is faked, so reviews finish on command while `Date` keeps the real time,
  // which the test of overdue orders relies on.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  // Restores the real timers even when a test fails, so that they can't leak into the next one.
  onTestFinished(() => void vi.useRealTimers())
})

test('an accepted sale adds a membership to the chosen account, and the amount to the seller’s ranking', async () => {
  const { world, request } = openBackEnd('林建国')
  // The counts arrive as text, so they are converted before the test adds to them.
  const readDealerSales = async () => {
    const [topDealer] = (await request('/appapi/merchantsData/winnersList?type=2&nickName=周志强&orderBy=money desc&showMode=1')).records
    return { sales: Number(topDealer.countTotal), money: Number(topDealer.practicalMoney) }
  }
  const countBills = async (status: string) => (await request(`/appapi/billLading/list?status=${status}&pageNum=1`)).total
  // A company without memberships starts with empty records, so the final check can expect exactly
  // one new record.
  const { mobile } = world.people.customers.find(({ userType, memberships }) => userType === '企业' && memberships.length === 0)!
  const readAccounts = () => request(`/appapi/agent/selectSimpleList?mobile=${mobile}`)
  // The second account is the company's. The first must still be empty at the end, which proves
  // that the sale went to the chosen one.
  const [, company] = await readAccounts()
  const [chosenPackage] = packages
  // Taken before the sale so that the test compares differences and doesn't depend on the totals
  // in the example data.
  const countsBefore = { ...(await readDealerSales()), waiting: await countBills('1'), accepted: await countBills('3') }

  const sale = { vid: chosenPackage!.id, productLineType: String(chosenPackage!.productLineType), practicalMoney: '990' }
  const form = { ...sale, mobile, uid: company.id, agentId: 1002 }
  const submitSale = (files: object[]) => request('/appapi/goodsVip/openVip', JSON.stringify({ ...form, files }))
  // An entry with an empty list of files is no contract. The count of waiting bills below also
  // shows that this refused attempt left no bill behind.
  await expect(submitSale([{ files: [] }])).rejects.toThrow('请上传合同')
  await submitSale([{ files: [{ fileUrl: 'a.pdf' }] }])
  // Right after submission the bill is only waiting. Once the review time has passed, it must
  // leave status 1 and appear under status 3.
  expect([await countBills('1'), await countBills('3')]).toEqual([countsBefore.waiting + 1, countsBefore.accepted])
  vi.advanceTimersByTime(reviewMs)
  expect([await countBills('1'), await countBills('3')]).toEqual([countsBefore.waiting, countsBefore.accepted + 1])
  expect(await readDealerSales()).toEqual({ sales: countsBefore.sales + 1, money: countsBefore.money + 990 })
  expect(await readAccounts()).toMatchObject([{ vipRecordList: [] }, { vipRecordList: [{ practicalMoney: 990 }] }])
})

test('a membership is upgraded only once, even if several upgrades are under review', async () => {
  const { world, request } = openBackEnd('周志强')
  const accounts = world.people.customers.flatMap(customerAccountsOf)
  // Looks for an account whose first membership can be upgraded, since the test needs one to start
  // from.
  const { id, customer, vipRecordList } = accounts.find((account) => account.vipRecordList[0]?.isAllowUpgrade)!
  const upgrade = { uid: id, vipType: vipRecordList[0]!.vipType, practicalMoney: '15800' }
  // The price to pay comes from the back end and goes into the bill unchanged. `goodsId` here and
  // `vid` in the bill must name the same package.
  const { billLadingMoney } = await request('/appapi/goodsVip/calculateMoney', JSON.stringify({ ...upgrade, goodsId: 105 }))
  const bill = { ...upgrade, billLadingMoney, vid: 105, mobile: customer.mobile, agentId: 1002, files: [{ files: [{ fileUrl: 'a.pdf' }] }] }
  const countBefore = customer.memberships.length
  // All three bills are submitted before the clock moves, so they are under review together and
  // none can be turned down on submission.
  for (let attempt = 0; attempt < 3; attempt++) await request('/appapi/goodsVip/upgradeVip', JSON.stringify(bill))
  vi.advanceTimersByTime(reviewMs)
  expect(customer.memberships).toHaveLength(countBefore + 1)
  const { rows } = await request('/appapi/billLading/list?status=2&pageNum=1')
  // The first bill to be accepted uses up the upgrade. The other two end under status 2 with a
  // remark that gives the reason.
  expect(rows.slice(0, 2)).toMatchObject([{ remark: '该会员已升级，请勿重复提单' }, { remark: '该会员已升级，请勿重复提单' }])
})

test('an applicant becomes a lawyer after the review', async () => {
  const { user, request } = openBackEnd('陈雨晴')
  const photo = new FormData()
  photo.append('file', new File(['licence'], 'a.png'))
  // The upload returns a `resource`, which the application must send along, so this request has to
  // come first.
  const { resource } = await request('/appapi/common/ocrLawlicense', photo)
  const application = new FormData()
  for (const [name, value] of Object.entries({ resource, certificateNumber: '1'.repeat(17), cityCode: '9001' }))
    application.append(name, value)
  await request('/appapi/user/submitAuditAttorney', application)
  vi.advanceTimersByTime(reviewMs)
  // `user` was obtained before the application, so the review has to change that same object
  // instead of replacing it.
  expect(user).toMatchObject({ autherizedStatus: '2', userType: '2' })
})

test('a reminder shows the number of overdue work orders in its group', async () => {
  const { request } = openBackEnd('苏文清')
  const reminders = await request('/appapi/serviceLog/serviceMindLogList?pageNum=1&pageSize=100')
  // Without at least one overdue order, the loop below could pass by comparing zeros.
  expect(reminders.filter(({ timeoutCount }: { timeoutCount: number }) => timeoutCount > 0)).not.toEqual([])
  for (const { groupId, timeoutCount } of reminders) {
    const { records } = await request('/appapi/serviceLog/list', JSON.stringify({ groupId, status: 1, pageNum: 1, pageSize: 100 }))
    // Counts the overdue orders again from their due times, independently of the reminder's own
    // `timeoutCount`.
    const overdueOrders = records.filter(
      ({ predictFinishTime }: { predictFinishTime: string }) => new Date(predictFinishTime).getTime() < Date.now(),
    )
    expect(overdueOrders).toHaveLength(timeoutCount)
  }
})

// Each row gives a starting state and a condition that picks a customer in it. Whatever the state,
// the same sale must lead to the same result.
test.each<[string, (customer: Customer) => boolean]>([
  ['an intended customer', ({ ownerId, status }) => ownerId === '1001' && status === '1'],
  ['a customer in the public pool', ({ ownerId }) => ownerId === null],
  ['a customer awaiting a visit', ({ ownerId, status }) => ownerId === '1001' && status === '2'],
  ['a former member', ({ ownerId, memberships }) => ownerId === '1001' && memberships.length > 0 && !memberships.some(isInUse)],
])('%s becomes a member in all lists once the sale is accepted', async (_who, isWanted) => {
  const { world, request } = openBackEnd('陈雨晴')
  const customer = world.people.customers.find(isWanted)!
  const post = (path: string, query: object = {}) => request(path, JSON.stringify({ pageNum: 1, pageSize: 100, ...query }))
  const sale = { mobile: customer.mobile, uid: customer.id, agentId: 1001, vid: 102, productLineType: '1', practicalMoney: '3980' }
  // The response is a series of amounts, so their sum is compared. It must grow by exactly the
  // 3980 yuan of the sale.
  const readTurnover = async () =>
    (await post('/appapi/homeStatistics/turnoverData', { type: '2' })).reduce((sum: number, yuan: number) => sum + yuan)
  const turnoverBefore = await readTurnover()
  await post('/appapi/goodsVip/openVip', { ...sale, files: [{ files: [{ fileUrl: 'a.pdf' }] }] })
  vi.advanceTimersByTime(reviewMs)

  const { records: members } = await post('/appapi/userVipFollow/list')
  // New memberships are expected at the end, which matters for the former member, who already has
  // older ones.
  const newMembership = members.find(({ userId }: { userId: number }) => userId === customer.id).userVipList.at(-1)
  expect(newMembership).toMatchObject({ vipType: 2, saleNickName: '陈雨晴', isContractConfirm: 1 })
  // Only the third figure counts closed deals. It must equal the number of members listed, which
  // works as long as they fit on one page of 100.
  const [, , closedDeals] = await post('/appapi/homeStatistics/agentClientData', { type: '1' })
  expect(closedDeals).toEqual({ name: '成交客户', value: members.length })
  expect(await readTurnover()).toBe(turnoverBefore + 3980)

  const { records: groups } = await post('/appapi/chatGroup/myGroup')
  const { groupId } = groups.find(({ groupName }: { groupName: string }) => groupName.startsWith(customer.company))
  // The group must be open for messages again, including that of a former member.
  expect(await post(`/appapi/chatGroup/groupInfo/${groupId}`)).toMatchObject({ vipIsExpire: false, canSendMsg: true })
  const { records: visits } = await post('/appapi/outboundApply/list', { statusAs: '0,2' })
  expect(visits.map(({ scId }: { scId: number }) => scId)).not.toContain(customer.id)
})

test.each(['陈雨晴', '周志强', '林建国', '苏文清', '何晓敏'])(
  '%s can change their name and close their account without breaking pages of other users',
  async (name) => {
    const { world, user, request } = openBackEnd(name)
    await request('/appapi/appUser/update', JSON.stringify({ nickName: '改了名' }))
    await request('/appapi/appUser/trueDelete', JSON.stringify({ mobile: user.mobile }))
    // The closed account can't be used for further requests, so the session passes to the first
    // user. The copy has the director's permissions, which leaves the stored user unchanged.
    world.sessions.set('token', { ...world.people.users[0]!, permissions: world.people.team.director.permissions })
    const monthQuery = 'agentTenantType=1&pageNum=1&pageSize=100'
    for (const path of [
      `/appapi/warzone/getDataGather?${monthQuery}`,
      '/appapi/merchantsData/winnersList?type=2&orderBy=money desc&showMode=1',
      '/appapi/imChatGroup/getAddressBook',
      '/appapi/mallIm/getCustomerIm',
    ])
      expect(await request(path)).toBeTruthy()
  },
)

test('cards in a chat match the data of its customer', async () => {
  const { world, user, request } = openBackEnd('林建国')
  const { customers, groups, customerOf } = world.people
  const ownChat = world.chat.as(user.imUserId)
  // Records which kinds of card were really compared, so the test fails if the example chats lack
  // one of them.
  const checkedCards = new Set<string>()
  for (const { userID, groupID } of ownChat.getConversationList('0', 1000).list) {
    const chatId = groupID ? { groupID } : { userID: userID! }
    const { messageList } = ownChat.getHistoryMessageList({ ...chatId, count: 1000, direction: 'older', source: 'cloud' })
    const group = groups.find(({ groupId }) => groupId === groupID)
    // In a group, the customer comes from the group. In a single chat, it is the other person, if
    // that person is a customer.
    const customer = group ? customerOf(group) : customers.find(({ imUserId }) => imUserId === userID)
    // Messages without a custom element yield an empty array, which `flatMap` drops.
    for (const card of messageList.flatMap(({ customElem }) => (customElem ? JSON.parse(customElem.data) : []))) {
      if (card.businessID === 'ServiceLogFinishElem')
        expect(await request(`/appapi/serviceLog/details/${card.serviceLogId}`, '{}')).toMatchObject({ groupId: groupID, status: '2' })
      else if (card.businessID === 'PayElem') expect(customer!.memberships.map(({ amount }) => amount)).toContain(Number(card.money))
      else if (card.businessID === 'Mall_OrderElem')
        expect(await request(`/appapi/mallUser/order/${card.orderSn}`)).toMatchObject({
          realPrice: card.orderAmount,
          mobile: customer!.mobile,
        })
      else continue
      // Reached only for the three kinds handled above, because others `continue` first.
      checkedCards.add(card.businessID)
    }
  }
  expect([...checkedCards].sort()).toEqual(['Mall_OrderElem', 'PayElem', 'ServiceLogFinishElem'])
})
