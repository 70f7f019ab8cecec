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

/** The amounts that are written at the axis, from the lowest. Refunds can lead below zero, also further than sales lead above it. */
export function axisOf(amounts: readonly number[]): number[] {
  const above = upperBound(amounts)
  const below = -Math.min(0, ...amounts)
  const longer = below > above ? upperBound([below]) : above
  const step = longer / stepsByDigit[Number(String(longer)[0])]!
  const stepsBelow = Math.ceil(below / step)
  return Array.from({ length: stepsBelow + Math.ceil(above / step) + 1 }, (_, index) => (index - stepsBelow) * step)
}
