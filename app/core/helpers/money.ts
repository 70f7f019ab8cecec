import Big from 'big.js'

type Amount = Big | number | string | null | undefined

/** Sums of money are counted in base ten: 5008 × 0.06 is 300.48. What is no number counts as nothing. */
export function amountOf(amount: Amount): Big {
  try {
    return new Big(amount ?? 0)
  } catch {
    return new Big(0)
  }
}

/** Cut after two digits, never rounded up. */
export const cut = (amount: Amount, digits = 2) => amountOf(amount).round(digits, Big.roundDown)

export const times = (amount: Amount, ratio: Amount) => amountOf(amount).times(amountOf(ratio))

/** Yuan of a price in fen: 12345 is "123.45", and one that could not be read a dash. */
export const yuanOf = (fen: Amount) => (Number.isNaN(fen) ? '—' : amountOf(fen).div(100).toFixed(2))

/** A fraction as people read it: 0.07 is "7%". */
export const percent = (ratio: Amount) => `${times(ratio, 100)}%`
