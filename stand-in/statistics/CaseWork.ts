/*
 * Generates the daily debt cases and legal services of a made-up staff and counts them for the
 * statistics. The work is created once, on first use, and kept in the instance. The queries then
 * filter that same work by period and tenant type, so their figures fit together. The random
 * numbers are seeded by date.
 */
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

/** Services of the legal staff, the most frequent first. Each is named after the field that contains its total in responses. */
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
  /**
   * A number from 0 to 11,999 that stands for the customer. It also decides whether the work order
   * is waiting.
   */
  customer: number
}

const customersServed = 12_000
const legalStaff = { partners: 18, tenants: 5 }

/** Generated work of mediators and legal staff, since the beginning of the year before last. */
export class CaseWork {
  private cachedWork: { cases: DebtCase[]; services: Service[] } | undefined

  constructor(private readonly people: People) {}

  private get allWork() {
    const { team, company } = this.people
    // The clerk comes first, followed by at most seven others. The order matters, because the
    // cases are spread unevenly in favour of the first.
    this.cachedWork ??= createWork([team.clerk, ...company.staffOf('调解组').slice(0, 7)])
    return this.cachedWork
  }

  casesIn(period: Period, agentTenantType: unknown): DebtCase[] {
    return this.allWork.cases.filter(({ day }) => isWithin(day, period)).filter(matchesTenantType(agentTenantType))
  }

  /** Returns how often each service was provided. */
  servicesIn(period: Period, agentTenantType: unknown) {
    const givenServices = this.allWork.services.filter(({ day }) => isWithin(day, period)).filter(matchesTenantType(agentTenantType))
    return Object.fromEntries(services.map((kind) => [kind, givenServices.filter((service) => service.kind === kind).length]))
  }

  /** Returns the numbers of finished and waiting work orders. Each service is a work order. */
  workOrdersIn(period: Period, agentTenantType: unknown) {
    const givenServices = this.allWork.services.filter(({ day }) => isWithin(day, period)).filter(matchesTenantType(agentTenantType))
    // Customer numbers divisible by 8 count as waiting, about one in eight: 16 waits and 17 is
    // done. A customer's orders therefore share one state.
    const waitingCount = givenServices.filter(({ customer }) => customer % 8 === 0).length
    return { done: givenServices.length - waitingCount, waiting: waitingCount }
  }

  /**
   * There is no period here, so customers are counted once over all the generated work. Type 1
   * gives 23 staff, 2 gives 18 and 3 gives 5. Other values give 0.
   */
  legalTotals(agentTenantType: unknown) {
    const givenServices = this.allWork.services.filter(matchesTenantType(agentTenantType))
    const { partners, tenants } = legalStaff
    return {
      legalTotal: { 1: partners + tenants, 2: partners, 3: tenants }[Number(agentTenantType)] ?? 0,
      customersTotal: new Set(givenServices.map(({ customer }) => customer)).size,
    }
  }
}

function createWork(mediators: DebtCase['mediator'][]) {
  const today = dayjs().startOf('day')
  const firstDay = today.subtract(2, 'year').startOf('year')
  const cases: DebtCase[] = []
  const givenServices: Service[] = []
  for (let date = firstDay; !date.isAfter(today); date = date.add(1, 'day')) {
    // Each day has its own seed, since a year has fewer than 400 days: 2024-01-01 gives 809607.
    // Within a day the values depend on the order of the calls, so an additional call changes
    // those after it.
    const random = createRandom(date.year() * 400 + date.diff(date.startOf('year'), 'day') + 7)
    const day = date.format('YYYY-MM-DD')
    // Sunday is 0 and Saturday 6, the two days divisible by 6.
    const isWeekend = date.day() % 6 === 0
    // This gives 4 to 9 cases on weekdays and 0 to 5 at weekends.
    for (let count = Math.floor(random() * 6) + (isWeekend ? 0 : 4); count > 0; count--) {
      // The cube makes small debts frequent: 0.5 becomes 0.125 and a debt of 30,000. The range is
      // 5,000 to 204,000.
      const debt = 1000 * (5 + Math.floor(random() ** 3 * 200))
      // "settled" is listed twice, so about half of the cases get it. Only these have a returned
      // amount, of 40 to 100 percent.
      const state = (['open', 'settled', 'settled', 'ended'] as const)[Math.floor(random() * 4)]!
      const returned = state === 'settled' ? Math.round(debt * (0.4 + random() * 0.6)) : 0
      cases.push({
        day,
        mediator: mediators[Math.floor(random() ** 1.3 * mediators.length)]!,
        isTenant: random() < 0.12,
        debt,
        returned,
        state,
      })
    }
    for (let count = Math.floor(random() * 20) + (isWeekend ? 2 : 18); count > 0; count--) {
      // Squaring favours the start of the list, which is why the order of `services` matters: 0.5
      // becomes 0.25 and selects index 2.
      const kind = services[Math.floor(random() ** 2 * services.length)]!
      givenServices.push({ day, kind, isTenant: random() < 0.12, customer: Math.floor(random() * customersServed) })
    }
  }
  return { cases, services: givenServices }
}
