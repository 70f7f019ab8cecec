import { showErrorToast, showTextToast } from '../core/pages/toast'
import { alipay } from '../platform/alipay'

/** Status codes of Alipay for "paid", "in progress" and "unknown". */
const possiblyPaidStatuses = ['9000', '8000', '6004']

export const AliTools = {
  /** Resolves to whether the order may have been paid, according to Alipay. Only the back end knows for certain. */
  async pay(orderStr: string | null | undefined): Promise<boolean> {
    if (!(await alipay.isInstalled())) return showErrorToast('请先安装支付宝app')
    const { resultStatus, memo } = await alipay.pay(orderStr ?? '')
    const mayBePaid = possiblyPaidStatuses.includes(resultStatus)
    if (!mayBePaid && memo) showTextToast(memo)
    return mayBePaid
  },
}
