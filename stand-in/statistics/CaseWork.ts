import dayjs from 'dayjs'
import type { People } from '../people'
import { createRandom } from './createRandom'
import { matchesTenantType } from './matchesTenantType'
import { isWithin, type Period } from './periods'

/** A debt that a mediator collects. */
interface DebtCase {
  day: string
  mediator: { nickname: string }
  isTenant: boolean
  debt: number
  returned: number
  state: 'open' | 'settled' | 'ended'
}

/** Services of the legal staff, the most frequent first. The names are those of the totals in the response. */
const services = [
  'phoneTotal',
  'consultTotal',
  'auditContractTotal',
  'lawyerletterTotal',
  'customContractTotal',
  'forwriteWritTotal',
  'elseTotal',
  'visitTotal',
] as const

interface Service {
  day: string
  kind: (typeof services)[number]
  isTenant: boolean
  customer: number
}

const customersServed = 12_000
const legalStaff = { partners: 18, tenants: 5 }

/** Generated work of mediators and legal staff, since the beginning of the year before last. */
export class CaseWork {
  private work: { cases: DebtCase[]; services: Service[] } | undefined

  constructor(private readonly people: People) {}

  private get all() {
    const { team, company } = this.people
    this.work ??= createWork([team.clerk, ...company.staffOf('调解组').slice(0, 7)])
    return this.work
  }

  casesIn(period: Period, agentTenantType: unknown): DebtCase[] {
    return this.all.cases.filter(({ day }) => isWithin(day, period)).filter(matchesTenantType(agentTenantType))
  }

  /** Returns how often each service was provided. */
  servicesIn(period: Period, agentTenantType: unknown) {
    const given = this.all.services.filter(({ day }) => isWithin(day, period)).filter(matchesTenantType(agentTenantType))
    return Object.fromEntries(services.map((kind) => [kind, given.filter((service) => service.kind === kind).length]))
  }

  /** Returns the numbers of finished and waiting work orders. Each service is a work order. */
  workOrdersIn(period: Period, agentTenantType: unknown) {
    const all = this.all.services.filter(({ day }) => isWithin(day, period)).filter(matchesTenantType(agentTenantType))
    const waiting = all.filter(({ customer }) => customer % 8 === 0).length
    return { done: all.length - waiting, waiting }
  }

  legalTotals(agentTenantType: unknown) {
    const served = this.all.services.filter(matchesTenantType(agentTenantType))
    const { partners, tenants } = legalStaff
    return {
      legalTotal: { 1: partners + tenants, 2: partners, 3: tenants }[Number(agentTenantType)] ?? 0,
      customersTotal: new Set(served.map(({ customer }) => customer)).size,
    }
  }
}

function createWork(mediators: DebtCase['mediator'][]) {
  const today = dayjs().startOf('day')
  const firstDay = today.subtract(2, 'year').startOf('year')
  const cases: DebtCase[] = []
  const given: Service[] = []
  for (let date = firstDay; !date.isAfter(today); date = date.add(1, 'day')) {
    const chance = createRandom(date.year() * 400 + date.diff(date.startOf('year'), 'day') + 7)
    const day = date.format('YYYY-MM-DD')
    const isWeekend = date.day() % 6 === 0
    for (let count = Math.floor(chance() * 6) + (isWeekend ? 0 : 4); count > 0; count--) {
      const debt = 1000 * (5 + Math.floor(chance() ** 3 * 200))
      const state = (['open', 'settled', 'settled', 'ended'] as const)[Math.floor(chance() * 4)]!
      const returned = state === 'settled' ? Math.round(debt * (0.4 + chance() * 0.6)) : 0
      cases.push({
        day,
        mediator: mediators[Math.floor(chance() ** 1.3 * mediators.length)]!,
        isTenant: chance() < 0.12,
        debt,
        returned,
        state,
      })
    }
    for (let count = Math.floor(chance() * 20) + (isWeekend ? 2 : 18); count > 0; count--) {
      const kind = services[Math.floor(chance() ** 2 * services.length)]!
      given.push({ day, kind, isTenant: chance() < 0.12, customer: Math.floor(chance() * customersServed) })
    }
  }
  return { cases, services: given }
}
