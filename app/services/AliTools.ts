import { showTextToast } from '../core/pages/toast'
import { alipay } from '../platform/alipay'
import { tellPaid } from './tellPaid'

const paid = '9000'

export const AliTools = {
  async pay(orderStr: string | null | undefined) {
    if (!(await alipay.isInstalled())) return showTextToast('请先安装支付宝app')
    const { resultStatus, memo } = await alipay.pay(orderStr ?? '')
    if (resultStatus === paid) tellPaid()
    else showTextToast(memo || '支付失败')
  },
}
