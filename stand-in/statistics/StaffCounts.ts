import dayjs from 'dayjs'
import type { Seller } from './sellers'

export interface StaffCount {
  sale: number
  rear: number
}

const monthFormat = 'YYYY-MM'

/** How many people work for each seller at the end of a month, as it was reported. */
export class StaffCounts {
  private readonly reported = new Map<string, StaffCount>()

  /** `month` is 2024-03 or any day of it. The present one has yet to be reported. */
  reportOf(seller: Seller, month: string): StaffCount | undefined {
    const changed = this.reported.get(keyOf(seller, month))
    if (changed || month.slice(0, 7) >= dayjs().format(monthFormat)) return changed
    const seed = seller.agentId + dayjs(month).year() * 12 + dayjs(month).month()
    return { sale: 4 + (seed % 4), rear: 1 + (seed % 2) }
  }

  report(seller: Seller, month: string, count: StaffCount) {
    this.reported.set(keyOf(seller, month), count)
  }

  /** As many as at the end of last month where nothing is reported yet. */
  of = (seller: Seller, month: string) =>
    this.reportOf(seller, month) ?? this.reportOf(seller, dayjs().startOf('month').subtract(1, 'day').format(monthFormat))!
}

const keyOf = ({ agentId }: Seller, month: string) => `${agentId} ${month.slice(0, 7)}`
