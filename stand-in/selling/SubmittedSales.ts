/*
 * Builds a sales history from the customers' memberships and adds example sales that were not
 * accepted, for customers whose status is "1". Both kinds are merged, sorted by time and only then
 * numbered. Later submissions go to the front of the same list, and `acceptSale` changes its
 * entries in place.
 */
import dayjs from 'dayjs'
import type { Customer, Membership, People, User } from '../people'
import { formatTime } from '../shared/times'
import { type CustomerAccount, customerAccountsOf } from './accounts'

/** A sale that was submitted for review. */
export interface SubmittedSale {
  id: number
  account: CustomerAccount
  submittedBy: User
  /** "1" under review, "2" rejected, "3" accepted, "4" incomplete. */
  status: '1' | '2' | '3' | '4'
  remark: string
  createTime: string
  auditTime: string | null
}

const reviewHours = 3

/** Status and remark of the example sales that were not accepted, in turn. */
const exampleReviews: Pick<SubmittedSale, 'status' | 'remark'>[] = [
  { status: '1', remark: '客户希望尽快开通' },
  { status: '4', remark: '请补充合同签字页' },
  { status: '2', remark: '合同与付款人不一致，请核实后重新提单' },
  { status: '4', remark: '请补充付款凭证' },
  { status: '1', remark: '' },
  { status: '2', remark: '重复提单' },
]

/** The sales that the users have submitted, the newest first. Each membership has an accepted sale. */
export class SubmittedSales {
  readonly all: SubmittedSale[]

  constructor({ customers, users, userWith }: People) {
    const acceptedSales = customers.flatMap((customer) =>
      customer.memberships.map((membership) => createAcceptedSale(customer, membership)),
    )
    // The limit of six applies per user, one for each example review, so a user with many such
    // customers does not flood the list.
    const intendedCustomers = users.flatMap(({ userId }) =>
      customers.filter(({ ownerId, status }) => ownerId === userId && status === '1').slice(0, exampleReviews.length),
    )
    const otherSales = intendedCustomers.map((customer, index) => {
      const review = exampleReviews[index % exampleReviews.length]!
      // Index 0 was submitted 2 hours ago and is still under review. Index 1 was submitted 7 hours
      // ago and reviewed 1.5 hours later, so no review time lies in the future.
      const submittedAt = dayjs().subtract(2 + index * 5, 'hour')
      const auditTime = review.status === '1' ? null : formatTime(submittedAt.add(reviewHours / 2, 'hour'))
      return {
        ...review,
        account: accountOf(customer),
        submittedBy: userWith(customer.ownerId)!,
        createTime: formatTime(submittedAt),
        auditTime,
      }
    })
    // Sorting compares the formatted times as text. Ids count down from the newest: of 100 sales,
    // the first gets 60,100 and the last 60,001, so the next one added gets 60,101.
    this.all = [...acceptedSales, ...otherSales]
      .sort((a, b) => b.createTime.localeCompare(a.createTime))
      .map((sale, index, { length }) => ({ ...sale, id: 60_000 + length - index }))

    // Works backwards from the membership: its creation time becomes the time of the review, and
    // the sale was submitted three hours before.
    function createAcceptedSale(customer: Customer, { holder, sellerId, createTime }: Membership): Omit<SubmittedSale, 'id'> {
      const submittedAt = formatTime(dayjs(createTime).subtract(reviewHours, 'hour'))
      const account = accountOf(customer, holder)
      return { account, submittedBy: userWith(sellerId)!, status: '3', remark: '', createTime: submittedAt, auditTime: createTime }
    }
  }

  add(submittedBy: User, account: CustomerAccount, remark: string) {
    const sale: SubmittedSale = {
      id: 60_001 + this.all.length,
      account,
      submittedBy,
      status: '1',
      remark,
      createTime: formatTime(),
      auditTime: null,
    }
    this.all.unshift(sale)
    return sale
  }

  of(user: User, status: unknown) {
    return this.all.filter((sale) => sale.submittedBy === user && sale.status === String(status))
  }
}

/**
 * Without a holder, a company customer gets the company account and others the personal one.
 * Holder "3" must not be asked for a customer without a company, since no such account is found.
 */
const accountOf = (customer: Customer, holder: CustomerAccount['userType'] = customer.userType === '企业' ? '3' : '1') =>
  customerAccountsOf(customer).find(({ userType }) => userType === holder)!
