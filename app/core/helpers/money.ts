import Big from 'big.js'

type Amount = Big | number | string | null | undefined

/** Converts an amount for exact calculations, so that 5008 × 0.06 is 300.48. An invalid amount becomes 0. */
export function amountOf(amount: Amount): Big {
  try {
    return new Big(amount ?? 0)
  } catch {
    return new Big(0)
  }
}

export const truncate = (amount: Amount, digits = 2) => amountOf(amount).round(digits, Big.roundDown)

export const multiply = (amount: Amount, ratio: Amount) => amountOf(amount).times(amountOf(ratio))

/** Converts fen to yuan: 12345 becomes "123.45". NaN, a price that could not be read, becomes a dash. */
export const fenToYuan = (fen: Amount) => (Number.isNaN(fen) ? '—' : amountOf(fen).div(100).toFixed(2))

/** 0.07 becomes "7%". */
export const percent = (ratio: Amount) => `${multiply(ratio, 100)}%`
