import { refuse, showTextToast } from '../core/pages/toast'
import { alipay } from '../platform/alipay'

const paid = '9000'

export const AliTools = {
  /** Answers whether Alipay says that it is paid. The back end decides. */
  async pay(orderStr: string | null | undefined): Promise<boolean> {
    if (!(await alipay.isInstalled())) return refuse('请先安装支付宝app')
    const { resultStatus, memo } = await alipay.pay(orderStr ?? '')
    if (resultStatus !== paid) showTextToast(memo || '支付失败')
    return resultStatus === paid
  },
}
