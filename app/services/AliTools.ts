import { refuse, showTextToast } from '../core/pages/toast'
import { alipay } from '../platform/alipay'

/** Paid, still being worked on, or not known to Alipay. */
const perhapsPaid = ['9000', '8000', '6004']

export const AliTools = {
  /** Answers whether Alipay takes it for paid, or can't say. The back end decides. */
  async pay(orderStr: string | null | undefined): Promise<boolean> {
    if (!(await alipay.isInstalled())) return refuse('请先安装支付宝app')
    const { resultStatus, memo } = await alipay.pay(orderStr ?? '')
    const mayBePaid = perhapsPaid.includes(resultStatus)
    if (!mayBePaid && memo) showTextToast(memo)
    return mayBePaid
  },
}
