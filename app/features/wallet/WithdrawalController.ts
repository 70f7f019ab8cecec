import { observable } from 'mobx'
import { BaseController, quietly, withoutIndicator } from '../../core/BaseController'
import { amountOf } from '../../core/helpers/money'
import { pushNamed } from '../../core/pages/navigator'
import { showErrorToast } from '../../core/pages/toast'
import { decimalText } from '../../records/mapping'
import { WithdrawInfoEntity } from '../../records/wallet'
import { showSelectDialogNew } from '../../ui/dialogs/showSelectDialogNew'
import { validateAmount, withdrawalFeeOf } from './withdrawalRules'

export const withdrawTypes = { wechat: 1, alipay: 2 }

const joinLines = (...texts: string[]) => texts.map((text) => `${text}\n`).join('')

export class WithdrawalController extends BaseController {
  @observable accessor withdrawType = withdrawTypes.wechat
  @observable accessor amount = ''
  readonly info = this.remoteValue(WithdrawInfoEntity, '/appapi/userWithdraw/getWithdrawInfo', { followsChanges: true })

  get balance() {
    const { balance } = this.info.value ?? {}
    return balance == null ? null : decimalText(balance)
  }

  withdrawAll = () => {
    this.amount = this.balance ?? ''
  }

  /** Opens the receiving accounts, with the tab for this type selected. */
  openAccount = async (withdrawType: number) => {
    const tab = withdrawType === withdrawTypes.wechat ? 2 : 1
    const hasSaved = await pushNamed('/withdrawalAccount', { args: tab })
    if (hasSaved === undefined || (await this.info.load(withoutIndicator))) return
    Object.assign(this.info, { value: null, isLoaded: false }) // the loaded account is outdated
  }

  withdraw = async () => {
    const { withdrawType, amount: withdrawAmount } = this
    const isRead = await this.info.load({ onFail: () => {} }) // because the account may have changed meanwhile
    if (!this.isOnTop) return
    const info = isRead && this.info.value
    if (!info) return showErrorToast('提现信息获取失败，请稍后重试')
    const problem = validateAmount(withdrawAmount, info)
    if (problem) return showErrorToast(problem)
    const question = questionAbout(withdrawType, withdrawAmount, info)
    const confirm = () => showSelectDialogNew(question, { title: '提现申请提示', isDangerous: true })
    const params = { withdrawType, withdrawAmount }
    const hasHappened = () => this.isWithdrawn(withdrawAmount, info)
    if (await this.lockFields(this.submit('/appapi/userWithdraw/add', { confirm, params, hasHappened }))) this.leave()
  }

  /** Whether the balance has decreased by `amount`. */
  private async isWithdrawn(amount: string, { balance: previousBalance }: WithdrawInfoEntity) {
    const currentInfo = (await this.info.load(quietly)) ? this.info.value : null
    return currentInfo !== null && amountOf(previousBalance).minus(amountOf(amount)).eq(amountOf(currentInfo.balance))
  }
}

/** Asks the user to check the withdrawal, because it can't be changed later. */
function questionAbout(withdrawType: number, amount: string, info: WithdrawInfoEntity) {
  const [instruction, feeText] = ['请仔细确认收款人信息', `提现手续费：${withdrawalFeeOf(amount, info)}元`]
  if (withdrawType === withdrawTypes.wechat) return joinLines(instruction, `金额：${amount}`, feeText)
  return joinLines(instruction, `姓名：${info.alipayName ?? ''}`, `提现金额：${amount}`, feeText, `收款账号：${info.alipayLogon ?? ''}`)
}
