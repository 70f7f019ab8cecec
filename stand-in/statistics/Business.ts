import type { Customer, People, User } from '../people'
import { vipNameOf } from '../selling/packages'
import { createOrders, memberTypes, type Order } from './orders'
import { isWithin, type Period } from './periods'
import { StaffCounts } from './StaffCounts'
import { createSellers, type Seller } from './sellers'
import { Targets } from './Targets'

/** What was sold, as every board and report counts it. */
export interface Sales {
  userCount: number
  yearCount: number
  billAmount: number
  saleAmount: number
}

/** Who sells what. All boards and reports are counted from here, so their figures agree. */
export class Business {
  readonly sellers
  readonly targets = new Targets()
  readonly staffCounts = new StaffCounts()
  private figures: Map<string, Order[]> | undefined

  constructor(readonly people: People) {
    this.sellers = createSellers(people)
  }

  /** Of sales to people whom nobody knows here; made when they are first asked for, for they take a moment. */
  private get others() {
    const { dealers, departments } = this.sellers
    this.figures ??= createOrders([...dealers, ...departments].filter((seller) => seller !== this.sellerOf(this.people.team.agent)))
    return this.figures
  }

  /** Where a user sells: as the dealer that they are, else in the first department. */
  sellerOf = (user: User | undefined): Seller =>
    this.sellers.dealers.find(({ principal }) => principal === user) ?? this.sellers.departments[0]!

  ordersIn(period: Period): Order[] {
    const toOthers = [...this.others].flatMap(([day, orders]) => (isWithin(day, period) ? orders : []))
    return [...toOthers, ...this.people.customers.flatMap(this.ordersOf).filter(({ day }) => isWithin(day, period))]
  }

  private ordersOf = ({ memberships }: Customer) =>
    memberships.map((membership, index): Order => {
      const { holder, sellerId, createTime, endDate, years, amount, fee } = membership
      return {
        seller: this.sellerOf(this.people.userWith(sellerId)),
        day: createTime.slice(0, 10),
        endDay: endDate,
        years,
        memberType: memberTypes[holder === '3' ? 1 : 0],
        package: vipNameOf(membership),
        isRenewal: index > 0,
        saleAmount: amount,
        billAmount: fee,
        newUsers: index ? 0 : 1,
      }
    })

  /** All sales of a period in one go, to be looked up by seller. */
  salesIn(period: Period): SalesBySeller {
    const sales = new SalesBySeller()
    for (const order of this.ordersIn(period)) sales.add(order)
    return sales
  }
}

class SalesBySeller {
  private readonly bySeller = new Map<Seller, Sales>()

  add({ seller, years, billAmount, saleAmount }: Order) {
    const sold = { userCount: 1, yearCount: years, billAmount, saleAmount }
    this.bySeller.set(seller, sum([this.of(seller), sold]))
  }

  /** What one seller has sold, or several together. */
  of(...sellers: Seller[]): Sales {
    return sum(sellers.flatMap((seller) => this.bySeller.get(seller) ?? []))
  }
}

export function sum(sales: Sales[]): Sales {
  const total = { userCount: 0, yearCount: 0, billAmount: 0, saleAmount: 0 }
  for (const one of sales) for (const key of Object.keys(total) as (keyof Sales)[]) total[key] += one[key]
  return total
}
