import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { createBackEnd } from './createBackEnd'
import type { User } from './people'
import { packages } from './selling/packages'
import { decidesAfterMs } from './shared/times'
import { createWorld } from './World'

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
})

/** A back end of its own, and what it answers to one of its users. */
function open(nickname: string) {
  const world = createWorld([location.origin])
  const backEnd = createBackEnd(world)
  const user = world.people.users.find((one) => one.nickname === nickname) as User
  world.sessions.set('token', user)
  const ask = async (path: string, body?: BodyInit) => {
    const { code, msg, data } = await (
      await backEnd.request(path, { method: body ? 'POST' : 'GET', body, headers: { token: 'token' } })
    ).json()
    if (code !== 200) throw new Error(msg)
    return data
  }
  return { world, user, ask }
}

test('a bill passes its review, and counts for the account that it is for and for whoever sold it', async () => {
  const { world, ask } = open('周志强')
  const dealer = async () => {
    const [first] = (await ask('/appapi/merchantsData/winnersList?type=2&nickName=周志强&orderBy=money desc&showMode=1')).records
    return { sales: Number(first.countTotal), money: Number(first.practicalMoney) }
  }
  const billsOf = async (status: string) => (await ask(`/appapi/billLading/list?status=${status}&pageNum=1`)).total
  const { mobile } = world.people.customers.find(({ userType, memberships }) => userType === '企业' && memberships.length === 0)!
  const accounts = () => ask(`/appapi/agent/selectSimpleList?mobile=${mobile}`)
  const [, company] = await accounts()
  const [chosen] = packages
  const before = { ...(await dealer()), waiting: await billsOf('1'), accepted: await billsOf('3') }

  const sale = { vid: chosen!.id, productLineType: String(chosen!.productLineType), practicalMoney: '990' }
  const files = [{ files: [{ fileUrl: 'a.pdf' }] }]
  const form = { ...sale, files, mobile, uid: company.id, agentId: 1002 }
  await ask('/appapi/goodsVip/openVip', JSON.stringify(form))
  expect([await billsOf('1'), await billsOf('3')]).toEqual([before.waiting + 1, before.accepted])
  vi.advanceTimersByTime(decidesAfterMs)
  expect([await billsOf('1'), await billsOf('3')]).toEqual([before.waiting, before.accepted + 1])
  expect(await dealer()).toEqual({ sales: before.sales + 1, money: before.money + 990 })
  expect(await accounts()).toMatchObject([{ vipRecordList: [] }, { vipRecordList: [{ practicalMoney: 990 }] }])
})

test('whoever applies as a lawyer is one after the review', async () => {
  const { user, ask } = open('陈雨晴')
  const photo = new FormData()
  photo.append('file', new File(['licence'], 'a.png'))
  const { resource } = await ask('/appapi/common/ocrLawlicense', photo)
  const application = new FormData()
  for (const [name, value] of Object.entries({ resource, certificateNumber: '1'.repeat(17), cityCode: '9001' }))
    application.append(name, value)
  await ask('/appapi/user/submitAuditAttorney', application)
  vi.advanceTimersByTime(decidesAfterMs)
  expect(user).toMatchObject({ autherizedStatus: '2', userType: '2' })
})

test('a reminder leads to a group that has such work orders', async () => {
  const { ask } = open('苏文清')
  const reminders = await ask('/appapi/serviceLog/serviceMindLogList?pageNum=1&pageSize=100')
  expect(reminders.filter(({ timeoutCount }: { timeoutCount: number }) => timeoutCount > 0)).not.toEqual([])
  for (const { groupId, timeoutCount } of reminders) {
    const { records } = await ask('/appapi/serviceLog/list', JSON.stringify({ groupId, status: 1, pageNum: 1, pageSize: 100 }))
    const late = records.filter(
      ({ predictFinishTime }: { predictFinishTime: string }) => new Date(predictFinishTime).getTime() < Date.now(),
    )
    expect(late).toHaveLength(timeoutCount)
  }
})
