/** A number that JavaScript's own would change: a whole one beyond its safe range, or one written with ".0", whose text is then another. */
const changing = String.raw`[:,[]\s*-?(?:\d{17,}|9\d{15}|\d+\.0+)(?=\s*[,\]}])`
const changingNumbers = new RegExp(changing, 'g')
const textsAndChangingNumbers = new RegExp(String.raw`"(?:[^"\\]|\\.)*"|${changing}`, 'g')

const quoteNumber = (match: string) => match.replace(/-?[\d.]+/, '"$&"')

/**
 * Reads JSON without losing what its numbers say: those that JavaScript would change are read as their own text,
 * which the kinds of `mapping.ts` turn into what a field wants.
 */
export function readJson(text: string): unknown {
  let mayBeInText = false
  const exact = text.replace(changingNumbers, (match, at: number) => {
    mayBeInText ||= text[at] !== ':' || text[at - 1] !== '"' || !/\w/.test(text[at - 2]!)
    return quoteNumber(match)
  })
  if (!mayBeInText) return JSON.parse(exact)
  return JSON.parse(text.replace(textsAndChangingNumbers, (match) => (match.startsWith('"') ? match : quoteNumber(match))))
}

const bigintMark = '\u{F0000}bigint '
const markedBigint = new RegExp(`"${bigintMark}(-?\\d+)"`, 'gu')

/** Writes JSON with each bigint as the bare number that it was. */
export function writeJson(value: unknown): string {
  let hasBigint = false
  const text = JSON.stringify(value, (_key, one) => {
    if (typeof one !== 'bigint') return one
    hasBigint = true
    return bigintMark + one
  })
  return hasBigint ? text.replace(markedBigint, '$1') : text
}
