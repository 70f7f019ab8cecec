import { chooseOutcome } from './simulation/chooseOutcome'
import { notifyBackEnd } from './simulation/notifyBackEnd'
import { simulateAppSwitch } from './simulation/simulateAppSwitch'

const resultsByOutcome = {
  paid: { resultStatus: '9000', memo: '' },
  failed: { resultStatus: '4000', memo: '' },
  cancelled: { resultStatus: '6001', memo: '支付已取消' },
}

export const alipay = {
  isInstalled: async () => true,

  /** A `resultStatus` of "9000" means paid. */
  pay: (orderStr: string): Promise<{ resultStatus: string; memo: string }> =>
    simulateAppSwitch(async () => {
      const outcome = await chooseOutcome('模拟支付宝支付', { paid: '支付成功', failed: '支付失败', cancelled: '取消支付' })
      if (outcome === 'paid') await notifyBackEnd('payment', { orderStr })
      return resultsByOutcome[outcome]
    }),
}
