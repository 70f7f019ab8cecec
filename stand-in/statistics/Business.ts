import type { Customer, People, User } from '../people'
import { vipNameOf } from '../selling/packages'
import { createOrders, type MembershipOrder, memberTypes } from './orders'
import { isWithin, type Period } from './periods'
import { StaffCounts } from './StaffCounts'
import { createSellers, type Seller } from './sellers'
import { Targets } from './Targets'

/** Totals of sales, as in all boards and reports. */
export interface Sales {
  userCount: number
  yearCount: number
  billAmount: number
  saleAmount: number
}

/** Sellers and their sales. All boards and reports are computed from this class, so that their figures agree. */
export class Business {
  readonly sellers
  readonly targets = new Targets()
  readonly staffCounts = new StaffCounts()
  private cachedOrders: Map<string, MembershipOrder[]> | undefined

  constructor(readonly people: People) {
    this.sellers = createSellers(people)
  }

  /** Generated orders of unnamed customers, by day. Created on first use, because that takes a moment. */
  private get generatedOrders() {
    const { dealers, departments } = this.sellers
    this.cachedOrders ??= createOrders([...dealers, ...departments].filter((seller) => seller !== this.sellerOf(this.people.team.agent)))
    return this.cachedOrders
  }

  /** Returns the dealer that the user runs, or else the first department. */
  sellerOf = (user: User | undefined): Seller =>
    this.sellers.dealers.find(({ principal }) => principal === user) ?? this.sellers.departments[0]!

  ordersIn(period: Period): MembershipOrder[] {
    const otherOrders = [...this.generatedOrders].flatMap(([day, orders]) => (isWithin(day, period) ? orders : []))
    return [...otherOrders, ...this.people.customers.flatMap(this.ordersOf).filter(({ day }) => isWithin(day, period))]
  }

  private ordersOf = ({ memberships }: Customer) =>
    memberships.map((membership, index): MembershipOrder => {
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

  /** Returns the sales of a period, by seller. */
  salesIn(period: Period): SalesBySeller {
    const sales = new SalesBySeller()
    for (const order of this.ordersIn(period)) sales.add(order)
    return sales
  }
}

class SalesBySeller {
  private readonly salesBySeller = new Map<Seller, Sales>()

  add({ seller, years, billAmount, saleAmount }: MembershipOrder) {
    const sales = { userCount: 1, yearCount: years, billAmount, saleAmount }
    this.salesBySeller.set(seller, sum([this.of(seller), sales]))
  }

  /** Returns the total sales of these sellers. */
  of(...sellers: Seller[]): Sales {
    return sum(sellers.flatMap((seller) => this.salesBySeller.get(seller) ?? []))
  }
}

export function sum(sales: Sales[]): Sales {
  const total = { userCount: 0, yearCount: 0, billAmount: 0, saleAmount: 0 }
  for (const entry of sales) for (const key of Object.keys(total) as (keyof Sales)[]) total[key] += entry[key]
  return total
}
