import dayjs from 'dayjs'
import type { Seller } from './sellers'

export interface StaffCount {
  sale: number
  rear: number
}

const monthFormat = 'YYYY-MM'

/** The number of employees that each seller has reported for the end of a month. */
export class StaffCounts {
  private readonly reportedCounts = new Map<string, StaffCount>()

  /** `month` has the format 2024-03 or 2024-03-05. Returns undefined for the current month until there is a report. */
  reportOf(seller: Seller, month: string): StaffCount | undefined {
    const reportedCount = this.reportedCounts.get(keyOf(seller, month))
    if (reportedCount || month.slice(0, 7) >= dayjs().format(monthFormat)) return reportedCount
    const seed = seller.agentId + dayjs(month).year() * 12 + dayjs(month).month()
    return { sale: 4 + (seed % 4), rear: 1 + (seed % 2) }
  }

  report(seller: Seller, month: string, count: StaffCount) {
    this.reportedCounts.set(keyOf(seller, month), count)
  }

  /** Like `reportOf`, but returns last month's number if there is no report yet. */
  of = (seller: Seller, month: string) =>
    this.reportOf(seller, month) ?? this.reportOf(seller, dayjs().startOf('month').subtract(1, 'day').format(monthFormat))!
}

const keyOf = ({ agentId }: Seller, month: string) => `${agentId} ${month.slice(0, 7)}`
