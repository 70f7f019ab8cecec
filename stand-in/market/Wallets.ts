import type { User } from '../people'
import { formatTime } from '../shared/times'

interface Income {
  createTime: string
  money: number
  type: number
  typeText: string
}

export interface Withdrawal {
  createTime: string
  statusText: string
  withdrawAmount: number
  /** 0 pending, -1 failed, 1 paid. */
  withdrawStatus: number
}

interface Wallet {
  /** Both lists have the newest entries first. */
  incomes: Income[]
  withdrawals: Withdrawal[]
  alipayName: string
  alipayAccount: string
  wechatPaymentCodeUrl: string
  aliPaymentCodeUrl: string
}

const inFen = (yuan: number) => Math.round(yuan * 100)
const sumInFen = (amounts: number[]) => amounts.reduce((total, yuan) => total + inFen(yuan), 0)

/** The lawyers' earnings and withdrawals. */
export class Wallets {
  private readonly wallets = new Map<User, Wallet>()

  of(user: User): Wallet {
    const existing = this.wallets.get(user)
    if (existing) return existing
    const wallet: Wallet = {
      incomes: [],
      withdrawals: [],
      alipayName: '',
      alipayAccount: '',
      wechatPaymentCodeUrl: '',
      aliPaymentCodeUrl: '',
    }
    this.wallets.set(user, wallet)
    return wallet
  }

  earn(user: User, money: number, typeText: string, createTime = formatTime()) {
    this.of(user).incomes.unshift({ createTime, money, type: 1, typeText })
    this.updateBalance(user)
  }

  withdraw(user: User, withdrawAmount: number, createTime = formatTime()): Withdrawal {
    const withdrawal = { createTime, statusText: '提现申请已提交，等待打款', withdrawAmount, withdrawStatus: 0 }
    this.of(user).withdrawals.unshift(withdrawal)
    this.updateBalance(user)
    return withdrawal
  }

  /** Ends a withdrawal. If it failed, the money returns to the balance. */
  settle(user: User, withdrawal: Withdrawal, withdrawStatus: 1 | -1, statusText: string) {
    Object.assign(withdrawal, { withdrawStatus, statusText })
    this.updateBalance(user)
  }

  /** Updates the balance in the user's details, which the app reads. */
  private updateBalance(user: User) {
    const { incomes, withdrawals } = this.of(user)
    const validWithdrawals = withdrawals.filter(({ withdrawStatus }) => withdrawStatus !== -1)
    user.usableMoney =
      (sumInFen(incomes.map(({ money }) => money)) - sumInFen(validWithdrawals.map(({ withdrawAmount }) => withdrawAmount))) / 100
  }
}
