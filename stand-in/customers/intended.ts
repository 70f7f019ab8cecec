/*
 * Serves the lists, details and creation of customers, and decides who may see which customer. A
 * list request filters the world's customers by visibility and by the query, sorts the result and
 * turns only the requested page into rows. Lists use the narrower `isCustomerVisibleTo`, while
 * lookups by id go through `requireCustomer` with the wider `mayLookUpCustomer`. Adding a customer
 * changes the shared `world.people.customers` as well as the chat's users.
 */
import { Hono } from 'hono'
import { customerAccount } from '../chat/seed/accounts'
import { type Customer, isSubordinateOf, type User } from '../people'
import { areaTree } from '../shared/areaTree'
import { dictionaryRows } from '../shared/dictionaryRows'
import { portrait } from '../shared/drawings'
import { mobileRule, requireById } from '../shared/refusals'
import { bodyOf, pageWithCounts, refuse, requestedPageOf, respond, userOf } from '../shared/responses'
import { formatTime } from '../shared/times'
import { isVisitVisibleTo } from '../visits/views'
import type { Area, World } from '../World'
import { customerRow } from './customerRow'
import { clientTypes, evidenceOptions, intentionLevels, levelNames, levelRule } from './options'

/**
 * Values of `queryScope`. They are compared strictly, so whatever isn't the number 2 or 3 shows
 * own and subordinates' customers together.
 */
const scopes = { all: 1, own: 2, subordinates: 3 }

export const intendedCustomers: Area = (world) =>
  new Hono()
    .get('/appapi/agentClient/config', (context) =>
      respond(context, {
        intentionLevelOptions: dictionaryRows('intention_level', intentionLevels),
        clientTypeOptions: dictionaryRows('client_type', clientTypes),
        evidenceOptions: dictionaryRows('evidence', evidenceOptions),
      }),
    )
    .post('/appapi/agentClient/list', async (context) => {
      const user = userOf(world, context)
      const query = await bodyOf(context)
      // `filter` returns a new array, so `sorted` can sort in place without changing the order of
      // the world's own list.
      const customers = sorted(
        world.people.customers.filter(
          (customer) => isCustomerVisibleTo(world, user, customer, query.queryScope) && matches(customer, query),
        ),
        query.orderByType,
      )
      const toRow = (customer: Customer) => customerRow(world, customer, user)
      // Without a `status`, the response is the bare page of rows. With one, it comes from
      // `pageWithCounts`.
      if (query.status === undefined) return respond(context, requestedPageOf(customers, query).map(toRow))
      // Lists with a `status` filter expect the level's name instead of its letter.
      const toRowWithLevelName = (customer: Customer) => ({ ...toRow(customer), intentionLevel: levelNames[customer.intentionLevel] })
      return respond(context, pageWithCounts(customers, query, toRowWithLevelName))
    })
    .get('/appapi/agentClient_details', (context) => {
      const user = userOf(world, context)
      return respond(context, customerRow(world, requireCustomer(world, user, context.req.query('id')), user))
    })
    .post('/appapi/agentClient/add', async (context) => {
      // `clientType` must be one of the labels, such as '线上咨询', whereas `levelRule` accepts the
      // letters A to D. The city, evidence, WeChat and address fields have no rule here.
      const form = await bodyOf(context, {
        name: '请输入客户姓名',
        mobile: mobileRule,
        userType: ['请选择客户类型', ['个人', '企业']],
        clientType: ['请选择客户来源', clientTypes.map(([, label]) => label)],
        intentionLevel: levelRule,
        userIssue: ['请输入客户诉求', /./s],
      })
      const { customers } = world.people
      // The number is compared with those of all customers, even ones this user can't see. No
      // `await` stands between this check and the push, so two simultaneous requests can't both
      // add the same number.
      if (customers.some(({ mobile }) => mobile === form.mobile)) return refuse(context, '该手机号的客户已存在')
      // The id follows from the length of the list: with 20 customers, the next one gets 5021.
      // Removing a customer would make a later one repeat an id.
      const customer = newCustomer(5001 + customers.length, form, userOf(world, context))
      customers.push(customer)
      world.chat.addUser(customerAccount(customer))
      return respond(context, null, { msg: '添加成功' })
    })

/** Users see their own customers, and those of users with a lower rank. */
export function isCustomerVisibleTo({ people }: World, user: User, { ownerId }: Customer, scope = scopes.all) {
  // An owner who can't be found counts as nobody's subordinate.
  const owner = people.userWith(ownerId)
  const isSubordinates = owner !== undefined && isSubordinateOf(owner, user)
  const isOwn = ownerId === user.userId
  return scope === scopes.own ? isOwn : scope === scopes.subordinates ? isSubordinates : isOwn || isSubordinates
}

/** Like `isCustomerVisibleTo`, but also true for customers in the public pool, in a visit that the user sees, or in a common group. */
export const mayLookUpCustomer = (world: World, user: User, customer: Customer) =>
  customer.ownerId === null ||
  isCustomerVisibleTo(world, user, customer) ||
  world.visits.some((visit) => visit.customer === customer && isVisitVisibleTo(user, visit)) ||
  world.people.groups.some(({ memberIds }) => [user, customer].every(({ imUserId }) => memberIds.includes(imUserId)))

/**
 * Uses the wider rule, so a customer met in a visit or a group can be opened even if the user's
 * list leaves them out.
 */
export const requireCustomer = (world: World, user: User, customerId: unknown) =>
  requireById(world.people.customers, customerId, '客户不存在', (customer) => mayLookUpCustomer(world, user, customer))

function matches(customer: Customer, { name, status, intentionLevel, userType, beginTime, endTime }: Record<string, any>) {
  // Only the day is compared, and both limits are inclusive. With the full time, customers created
  // in the course of the last day would be left out.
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

/** `orderByType`: 1 oldest first, 2 newest first, 3 level A first, 4 level D first. */
function sorted(customers: Customer[], orderByType: number | null = 2) {
  // The default parameter covers only `undefined`, so `?? 2` is needed for an explicit null.
  const key = (orderByType ?? 2) > 2 ? 'intentionLevel' : 'createTime'
  // Order 4, for example, has the key `intentionLevel` and the sign -1, which puts D before A.
  const sign = orderByType === 1 || orderByType === 3 ? 1 : -1
  return customers.sort((a, b) => sign * a[key].localeCompare(b[key]))
}

function newCustomer(id: number, form: Record<string, any>, user: User): Customer {
  // The form holds only a city code, so the province is the area whose children include that code.
  // If no area matches, both names stay empty.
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
    createTime: formatTime(),
    memberships: [],
  }
}
