import { showInputDialog } from '../../../ui/dialogs/showInputDialog'
import type { TextValue } from '../../../ui/fields/bind'

/**
 * Asks for the price of a collaboration. It closes, and answers true, once `pay` has answered true. While a payment
 * `isAwaited`, no other can be made.
 */
export function showBillMoneyDialog(amount: TextValue, pay: () => unknown, isAwaited = () => false): Promise<boolean> {
  return showInputDialog(amount, {
    title: '支付协作费用',
    hintText: '请输入价钱（元）',
    allowed: /[0-9.]/,
    keyboardType: 'number',
    style: { fontSize: 24, fontWeight: 500 },
    cancelText: '再等等',
    sureText: '确认支付',
    waitingText: () => (isAwaited() ? '结果确认中' : undefined),
    onSure: pay,
  })
}
