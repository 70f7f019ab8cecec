import { paymentApps } from '../../services/payments/Payment'
import { showActionSheet } from '../sheets/showActionSheet'

/** Lets the user choose an app to pay with. Resolves to undefined if the user leaves. */
export async function choosePaymentApp(): Promise<number | undefined> {
  const chosenApp = await showActionSheet({ wechat: '微信', alipay: '支付宝' })
  return chosenApp && paymentApps[chosenApp]
}
