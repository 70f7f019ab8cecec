import dayjs from 'dayjs'
import { isCustomerVisibleTo } from '../customers/intended'
import type { User } from '../people'
import type { World } from '../World'

/** `scope`: "1" customers of the user and of lower ranks, "2" only the user's, "3" only those of lower ranks. */
const customersOf = (world: World, user: User, scope: string) =>
  world.people.customers.filter((customer) => isCustomerVisibleTo(world, user, customer, Number(scope)))

export function customerFigures(world: World, user: User, scope: string) {
  const customers = customersOf(world, user, scope)
  const count = (status: string) => customers.filter((customer) => customer.status === status).length
  return [
    { name: '意向客户', value: count('1') },
    { name: '待外访客户', value: count('2') },
    { name: '成交客户', value: count('3') },
    { name: '本月新增', value: customers.filter(({ createTime }) => dayjs(createTime).isSame(dayjs(), 'month')).length },
  ]
}

/** Returns the customers' payments in each month of this year, beginning with January. */
export function turnoverByMonth(world: World, user: User, scope: string): number[] {
  const amounts = Array.from({ length: 12 }, () => 0)
  for (const { createTime, amount } of customersOf(world, user, scope).flatMap(({ memberships }) => memberships))
    if (dayjs(createTime).isSame(dayjs(), 'year')) amounts[dayjs(createTime).month()]! += amount
  return amounts
}
