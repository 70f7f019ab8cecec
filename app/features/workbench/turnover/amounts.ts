import { double } from '../../../records/mapping'

const lowestBound = 5000
/** The number of steps on the axis, by the first digit of its upper end. These numbers make each step a round amount. */
const stepsByDigit = [0, 5, 4, 6, 4, 5, 6, 7, 4, 6]

/** The amount of each bar, or null if the response is no array. */
export function amountsOf(data: unknown): number[] | null {
  return Array.isArray(data) ? data.map((amount) => double.fromJson(amount) ?? 0) : null
}

/** The upper end of the axis: a digit followed by zeros, above the largest amount, and at least `lowestBound`. */
export function upperBound(amounts: readonly number[]): number {
  const largest = Math.max(lowestBound, ...amounts)
  if (largest === lowestBound) return lowestBound
  const digits = String(Math.trunc(largest))
  return (Number(digits[0]) + 1) * 10 ** (digits.length - 1)
}

/** The labels of the axis, from the lowest. Refunds can make amounts negative, and the lower part longer than the upper one. */
export function axisOf(amounts: readonly number[]): number[] {
  const aboveZero = upperBound(amounts)
  const belowZero = -Math.min(0, ...amounts)
  const longerPart = belowZero > aboveZero ? upperBound([belowZero]) : aboveZero
  const step = longerPart / stepsByDigit[Number(String(longerPart)[0])]!
  const stepsBelow = Math.ceil(belowZero / step)
  return Array.from({ length: stepsBelow + Math.ceil(aboveZero / step) + 1 }, (_, index) => (index - stepsBelow) * step)
}
