import { showInputDialog } from '../../../ui/dialogs/showInputDialog'
import type { TextValue } from '../../../ui/fields/bind'

interface BillMoneyOptions {
  /** Name of the lawyer who is hired by the payment. */
  lawyer?: string | null
  /** Whether an earlier payment is not confirmed yet. Until then, the user can't pay again. */
  isAwaited?: () => boolean
}

/** Asks the user how much to pay a lawyer for an order. Closes, and resolves to true, once `pay` has resolved to true. */
export function showBillMoneyDialog(
  amount: TextValue,
  pay: () => unknown,
  { lawyer, isAwaited = () => false }: BillMoneyOptions = {},
): Promise<boolean> {
  return showInputDialog(amount, {
    title: '支付协作费用',
    hintText: '请输入价钱（元）',
    note: lawyer ? `选聘律师：${lawyer}` : undefined,
    allowed: /[0-9.]/,
    keyboardType: 'number',
    style: { fontSize: 24, fontWeight: 500 },
    cancelText: '再等等',
    sureText: '确认支付',
    waitingText: () => (isAwaited() ? '结果确认中' : undefined),
    onSure: pay,
  })
}
