import { Hono } from 'hono'
import type { Customer, User } from '../people'
import { answer, bodyOf, pageOf, pageWithCounts, refuse, userOf } from '../shared/answers'
import { areaTree } from '../shared/areaTree'
import { dictionaryRows } from '../shared/dictionaryRows'
import { portrait } from '../shared/drawings'
import { timeText } from '../shared/times'
import type { Area, World } from '../World'
import { customerRow } from './customerRow'
import { clientTypes, evidences, intentionLevels, levelNames } from './options'

const scopes = { all: 1, own: 2, subordinates: 3 }

export const intendedCustomers: Area = (world) =>
  new Hono()
    .get('/appapi/agentClient/config', (context) =>
      answer(context, {
        intentionLevelOptions: dictionaryRows('intention_level', intentionLevels),
        clientTypeOptions: dictionaryRows('client_type', clientTypes),
        evidenceOptions: dictionaryRows('evidence', evidences),
      }),
    )
    .post('/appapi/agentClient/list', async (context) => {
      const user = userOf(world, context)
      const query = await bodyOf(context)
      const found = sorted(
        world.people.customers.filter((customer) => isSeenBy(world, user, customer, query.queryScope) && matches(customer, query)),
        query.orderByType,
      )
      const row = (customer: Customer) => customerRow(world, customer, user)
      if (query.status === undefined) return answer(context, pageOf(found, query).map(row))
      // Here the level goes by its name.
      const namedLevel = (customer: Customer) => ({ ...row(customer), intentionLevel: levelNames[customer.intentionLevel] })
      return answer(context, pageWithCounts(found, query, namedLevel))
    })
    .get('/appapi/agentClient_details', (context) => {
      const customer = world.people.customers.find(({ id }) => String(id) === context.req.query('id'))
      return customer ? answer(context, customerRow(world, customer, userOf(world, context))) : refuse(context, '客户不存在')
    })
    .post('/appapi/agentClient/add', async (context) => {
      const form = await bodyOf(context)
      const { customers } = world.people
      if (['name', 'mobile', 'userType', 'clientType', 'intentionLevel', 'userIssue'].some((field) => !form[field]))
        return refuse(context, '请填写完整的客户信息')
      if (customers.some(({ mobile }) => mobile === form.mobile)) return refuse(context, '该手机号的客户已存在')
      customers.push(newCustomer(5001 + customers.length, form, userOf(world, context)))
      return answer(context, null, { msg: '添加成功' })
    })

/** Salespeople see their own customers, and those of the ranks below them. */
export function isSeenBy({ people: { users } }: World, user: User, { ownerId }: Customer, scope = scopes.all) {
  const rank = users.indexOf(user)
  const isBelow = rank < 3 && users.slice(0, rank).some(({ userId }) => userId === ownerId)
  const isOwn = ownerId === user.userId
  return scope === scopes.own ? isOwn : scope === scopes.subordinates ? isBelow : isOwn || isBelow
}

function matches(customer: Customer, { name, status, intentionLevel, userType, beginTime, endTime }: Record<string, any>) {
  const day = customer.createTime.slice(0, 10)
  return (
    customer.name.includes(name ?? '') &&
    (status === undefined || customer.status === String(status)) &&
    (!intentionLevel || customer.intentionLevel === intentionLevel) &&
    (!userType || customer.userType === userType) &&
    (!beginTime || day >= beginTime) &&
    (!endTime || day <= endTime)
  )
}

/** 1 and 2: by the time of entry, 3 and 4: by the intention level; each the one way and the other. */
function sorted(customers: Customer[], orderByType: number | null = 2) {
  const key = (orderByType ?? 2) > 2 ? 'intentionLevel' : 'createTime'
  const sign = orderByType === 1 || orderByType === 3 ? 1 : -1
  return customers.sort((one, other) => sign * one[key].localeCompare(other[key]))
}

function newCustomer(id: number, form: Record<string, any>, user: User): Customer {
  const province = areaTree.find(({ children }) => children.some(({ areaCode }) => areaCode === form.cityCode))
  const city = province?.children.find(({ areaCode }) => areaCode === form.cityCode)
  return {
    id,
    imUserId: `c${id}`,
    name: form.name,
    mobile: form.mobile,
    avatar: portrait(form.name, '#7A8BA6'),
    company: '',
    province: province?.areaName ?? '',
    city: city?.areaName ?? '',
    ownerId: user.userId,
    userType: form.userType,
    clientType: form.clientType,
    intentionLevel: form.intentionLevel,
    userIssue: form.userIssue,
    evidence: form.evidence,
    wechat: form.wechat,
    address: form.address,
    status: '1',
    createTime: timeText(),
    memberships: [],
  }
}
