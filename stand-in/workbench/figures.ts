import dayjs from 'dayjs'
import { isSeenBy } from '../customers/intended'
import type { User } from '../people'
import type { World } from '../World'

const months = 6
/** In yuan, by the product line. */
const prices: Record<number, number> = { 1: 980, 2: 3980, 3: 5800, 4: 2600, 5: 1280, 6: 4600.5 }

/** `scope`: "1" the user and those below, "2" the user alone, "3" those below. */
const customersOf = (world: World, user: User, scope: string) =>
  world.people.customers.filter((customer) => isSeenBy(world, user, customer, Number(scope)))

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

/** What was sold in each of the last months, the present one at the end. */
export function turnoverByMonth(world: World, user: User, scope: string): number[] {
  const sold = customersOf(world, user, scope).flatMap(({ memberships }) => memberships)
  return Array.from({ length: months }, (_, index) => {
    const month = dayjs().subtract(months - 1 - index, 'month')
    const years = 1 + (month.month() % 4) // in some months people buy for longer
    return sold
      .filter(({ createTime }) => dayjs(createTime).isSame(month, 'month'))
      .reduce((sum, { productLineType }) => sum + years * (prices[productLineType] ?? 0), 0)
  })
}
