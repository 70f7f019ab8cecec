import { openSheet, sheetButton, sheetText } from '../screens/openSheet'

/**
 * Shows what is simulated, and lets the user choose the outcome. Closing the sheet chooses the last outcome.
 * `chooseOutcome('模拟微信支付', { paid: '支付成功', failed: '支付失败', cancelled: '取消支付' })`
 */
export async function chooseOutcome<Outcome extends string>(
  title: string,
  outcomes: Record<Outcome, string>,
  { text, picture }: { text?: string; picture?: HTMLElement } = {},
): Promise<Outcome> {
  const names = Object.keys(outcomes) as Outcome[]
  const buttons = names.map((name) => sheetButton(outcomes[name], name))
  const sheet = openSheet(title, ...(text ? [sheetText(text)] : []), ...(picture ? [picture] : []), ...buttons)
  return ((await sheet.closed) || names.at(-1)) as Outcome
}
