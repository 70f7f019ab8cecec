import { double } from '../../../records/mapping'

const lowestBound = 5000
/** Into how many equal steps the axis falls, by the leading digit of its end, so that each step is a round amount. */
const stepsByDigit = [0, 5, 4, 6, 4, 5, 6, 7, 4, 6]

/** One amount for each bar; null when the answer holds no list. */
export function amountsOf(data: unknown): number[] | null {
  return Array.isArray(data) ? data.map((amount) => double.fromJson(amount) ?? 0) : null
}

/** Where the axis ends: above the largest amount, at a digit followed by zeros. */
export function upperBound(amounts: readonly number[]): number {
  const largest = Math.max(lowestBound, ...amounts)
  if (largest === lowestBound) return lowestBound
  const digits = String(Math.trunc(largest))
  return (Number(digits[0]) + 1) * 10 ** (digits.length - 1)
}

/** The amounts that are written at the axis, from the lowest. Refunds can lead below zero. */
export function axisOf(amounts: readonly number[]): number[] {
  const end = upperBound(amounts)
  const steps = stepsByDigit[Number(String(end)[0])]!
  const step = end / steps
  const stepsBelow = Math.ceil(-Math.min(0, ...amounts) / step)
  return Array.from({ length: stepsBelow + steps + 1 }, (_, index) => (index - stepsBelow) * step)
}
