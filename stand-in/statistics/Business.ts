import type { People, User } from '../people'
import { createOrders, type Order } from './orders'
import { isWithin, type Period } from './periods'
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
  private allOrders: Map<string, Order[]> | undefined

  constructor(readonly people: People) {
    this.sellers = createSellers(people)
  }

  /** Made when they are first asked for: they take a moment. */
  private get orders() {
    this.allOrders ??= createOrders([...this.sellers.dealers, ...this.sellers.departments])
    return this.allOrders
  }

  /** Where a user sells: as the dealer that they are, else in the first department. */
  sellerOf({ nickname }: User): Seller {
    const { dealers, departments } = this.sellers
    return dealers.find(({ principalName }) => principalName === nickname) ?? departments[0]!
  }

  add(order: Order) {
    this.orders.set(order.day, [...(this.orders.get(order.day) ?? []), order])
  }

  ordersIn(period: Period): Order[] {
    return [...this.orders].flatMap(([day, orders]) => (isWithin(day, period) ? orders : []))
  }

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
