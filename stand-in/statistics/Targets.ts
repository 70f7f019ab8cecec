import { chances } from './chances'
import type { Seller } from './sellers'

/** What a department is to reach in a month. */
export interface Target {
  /** What the app sends back when it changes the target. */
  targetId: number
  yearCountTarget: number | null
  saleAmountTarget: number | null
  remark: string
}

/** The targets of the months that somebody has asked for, as they were last set. */
export class Targets {
  private readonly byDepartment = new Map<string, Target>()

  /** `month` is any day of it, as 2024-03-05. */
  ofDepartment({ agentId }: Seller, month: string): Target {
    const key = `${agentId} ${month.slice(0, 7)}`
    const known = this.byDepartment.get(key)
    if (known) return known
    const monthNumber = Number(month.slice(0, 4)) * 12 + Number(month.slice(5, 7))
    const yearCountTarget = 10 + Math.floor(chances(agentId + monthNumber)() * 5) * 5
    const target = { targetId: monthNumber * 10_000 + agentId, yearCountTarget, saleAmountTarget: yearCountTarget * 2500, remark: '' }
    this.byDepartment.set(key, target)
    return target
  }

  withId(targetId: number): Target | undefined {
    return [...this.byDepartment.values()].find((target) => target.targetId === targetId)
  }

  /** What a dealer is to sell in a month, in yuan. */
  ofDealer({ agentId }: Seller): number {
    return 20_000 + ((agentId * 7) % 5) * 10_000
  }
}
