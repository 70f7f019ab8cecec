import { observable, observableRef } from 'mobx'
import { BaseController, inBackground, type Manner, quietly } from '../../core/BaseController'
import { amountOf } from '../../core/money'
import { pushNamed } from '../../core/pages/navigator'
import { refuse } from '../../core/pages/toast'
import { decimalText } from '../../records/mapping'
import { WithdrawInfoEntity } from '../../records/wallet'
import { showSelectDialogNew } from '../../ui/dialogs/showSelectDialogNew'
import { faultInAmount, feeOf } from './withdrawalRules'

export const withdrawTypes = { wechat: 1, alipay: 2 }

const lines = (...texts: string[]) => texts.map((text) => `${text}\n`).join('')

/** Takes money out of the wallet. */
export class WithdrawalController extends BaseController {
  @observable accessor withdrawType = withdrawTypes.wechat
  @observable accessor amount = ''
  @observableRef accessor info: WithdrawInfoEntity | null = null

  override onInit() {
    this.readPage(() => this.getWithdrawInfo())
  }

  getWithdrawInfo = async (options: Manner = {}) => {
    const { result } = await this.postRequest(WithdrawInfoEntity, '/appapi/userWithdraw/getWithdrawInfo', options)
    this.info = result ?? this.info
    return this.info
  }

  get balance() {
    return this.info?.balance == null ? null : decimalText(this.info.balance)
  }

  withdrawAll = () => {
    this.amount = this.balance ?? ''
  }

  /** The account of this type is shown first. */
  openAccount = async (withdrawType: number) => {
    const tab = withdrawType === withdrawTypes.wechat ? 2 : 1
    const hasSaved = await pushNamed('/withdrawalAccount', { args: tab })
    if (hasSaved !== undefined) await this.getWithdrawInfo(inBackground)
  }

  withdraw = async () => {
    const { withdrawType, amount: withdrawAmount } = this
    const info = this.info ?? (await this.getWithdrawInfo())
    if (!info) return
    const fault = faultInAmount(withdrawAmount, info)
    if (fault) return refuse(fault)
    if (!(await showSelectDialogNew(questionAbout(withdrawType, withdrawAmount, info), { title: '提现申请提示' }))) return
    const params = { withdrawType, withdrawAmount }
    const hasHappened = () => this.isTaken(withdrawAmount, info)
    if (await this.hold(this.submit('/appapi/userWithdraw/add', { params, hasHappened }))) this.leave()
  }

  /** Whether the balance has gone down by this much. */
  private async isTaken(amount: string, { balance: before }: WithdrawInfoEntity) {
    const info = await this.getWithdrawInfo(quietly)
    return info !== null && amountOf(before).minus(amountOf(amount)).eq(amountOf(info.balance))
  }
}

/** Names everything that can't be taken back later. */
function questionAbout(withdrawType: number, amount: string, info: WithdrawInfoEntity) {
  const [ask, fee] = ['请仔细确认收款人信息', `提现手续费：${feeOf(amount, info)}元`]
  if (withdrawType === withdrawTypes.wechat) return lines(ask, `金额：${amount}`, fee)
  return lines(ask, `姓名：${info.alipayName ?? ''}`, `提现金额：${amount}`, fee, `收款账号：${info.alipayLogon ?? ''}`)
}
