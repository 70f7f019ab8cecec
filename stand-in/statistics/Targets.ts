import { createRandom } from './createRandom'
import type { Seller } from './sellers'

/** A department's targets for a month. */
export interface Target {
  /** Id with which the app changes the target. */
  targetId: number
  yearCountTarget: number | null
  saleAmountTarget: number | null
  remark: string
}

/** Monthly sales targets, created when they are first requested. */
export class Targets {
  private readonly byDepartment = new Map<string, Target>()

  /** `month` is any day of the month, such as 2024-03-05. */
  ofDepartment({ agentId }: Seller, month: string): Target {
    const key = `${agentId} ${month.slice(0, 7)}`
    const existing = this.byDepartment.get(key)
    if (existing) return existing
    const monthNumber = Number(month.slice(0, 4)) * 12 + Number(month.slice(5, 7))
    const yearCountTarget = 10 + Math.floor(createRandom(agentId + monthNumber)() * 5) * 5
    const target = { targetId: monthNumber * 10_000 + agentId, yearCountTarget, saleAmountTarget: yearCountTarget * 2500, remark: '' }
    this.byDepartment.set(key, target)
    return target
  }

  withId(targetId: number): Target | undefined {
    return [...this.byDepartment.values()].find((target) => target.targetId === targetId)
  }

  /** Returns a dealer's monthly sales target, in yuan. */
  ofDealer({ agentId }: Seller): number {
    return 20_000 + ((agentId * 7) % 5) * 10_000
  }
}
