/*
 * Keeps the bills of all users in one list in memory, which starts with 46 generated examples for
 * each user who may submit bills. New bills go to the front, and lookups filter the list by user
 * and status. The entries are shared objects: `acceptBill` changes the status of a bill in place,
 * and the next lookup shows it.
 */
import dayjs from 'dayjs'
import type { People, User } from '../people'
import { timeText } from '../shared/times'
import { type Account, accountsWith } from './accounts'

/** A sale that was handed in. */
export interface Bill {
  id: number
  account: Account
  submittedBy: User
  /** "1" awaits its review, "4" misses something, "2" was rejected, "3" counts. */
  status: '1' | '2' | '3' | '4'
  remark: string
  createTime: string
  auditTime: string | null
  /** As the app sent it; those from before the start have none. */
  form: Record<string, any> | null
}

const remarks = {
  1: ['', '客户希望尽快开通'],
  2: ['合同与付款人不一致，请核实后重新提单', '重复提单'],
  3: [''],
  4: ['请补充合同签字页', '请补充付款凭证'],
}
/**
 * One digit per example, repeated every ten: index 2 is "1", so examples 2, 12, 22, 32 and 42
 * still await review.
 */
const statuses = '3313234333'

/** What each user has handed in, the newest first. */
export class Bills {
  readonly all: Bill[]

  constructor({ users, customers }: People) {
    const buyers = customers.filter(({ memberships, ownerId }) => memberships.length && ownerId !== null)
    const submitters = users.filter(({ permissions }) => permissions.includes('bill_lading'))
    this.all = submitters.flatMap((submittedBy, place) =>
      Array.from({ length: 46 }, (_, index): Bill => {
        // The added `Math.floor(index / 10)` varies the sequence: with 20 buyers, index 20 gives
        // 142 % 20 = 2, where 140 % 20 would repeat buyer 0. At least one buyer must exist.
        const customer = buyers[(index * 7 + Math.floor(index / 10) + place) % buyers.length]!
        const accounts = accountsWith({ customers } as People, customer.mobile)
        const status = statuses[index % statuses.length] as Bill['status']
        // The newest example is 5 hours old, so a review 3 hours later still lies in the past.
        const created = dayjs().subtract(5 + index * 29, 'hour')
        return {
          id: 60_001 + place * 1000 + index,
          account: accounts[index % accounts.length]!,
          submittedBy,
          status,
          remark: remarks[status][index % remarks[status].length]!,
          createTime: timeText(created),
          auditTime: status === '1' ? null : timeText(created.add(3, 'hour')),
          form: null,
        }
      }),
    )
  }

  add(submittedBy: User, account: Account, form: Record<string, any>) {
    const bill = {
      id: 90_001 + this.all.length,
      account,
      submittedBy,
      status: '1' as const,
      remark: form.followPer ? `随访人员：${form.followPer}` : '',
      createTime: timeText(),
      auditTime: null,
      form,
    }
    this.all.unshift(bill)
    return bill
  }

  of(user: User, status: unknown) {
    // Users are compared by identity, so pass the object from `People`, not a copy. The status may
    // be a number or a text.
    return this.all.filter((bill) => bill.submittedBy === user && bill.status === String(status))
  }
}
