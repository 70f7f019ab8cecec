import { changeLeaves, plain, WholeDouble } from './mapping'

/** The numbers that JavaScript's own reader would change: whole ones beyond its safe range, and whole floating-point ones. `(?:\s+)?` is sought faster than `\s*`. */
const changing = String.raw`([:,[](?:\s+)?)(-?(?:\d{17,}|9\d{15}|\d+(?:\.0+|(?:\.\d+)?[eE][-+]?\d+)))(?=\s*[,\]}])`
const changingNumbers = new RegExp(changing, 'g')
/** A text that never closes ends the search too: else each quote in it would begin another. */
const textsAndChangingNumbers = new RegExp(String.raw`"(?:[^"\\]|\\.)*"?|${changing}`, 'g')

const mark = '\u{F0000}'
const marked = new RegExp(`^${mark}(-?\\d[-+.\\deE]*)$`, 'u')

function readMark(value: unknown): unknown {
  const literal = typeof value === 'string' && value.startsWith(mark) && marked.exec(value)?.[1]
  if (!literal) return value
  const number = Number(literal)
  if (/^-?\d+$/.test(literal)) return Number.isSafeInteger(number) ? number : BigInt(literal)
  return Number.isInteger(number) ? new WholeDouble(number) : number
}

/** Reads JSON for the kinds of `mapping.ts`, which make of each number what its field wants. */
export function readForRecords(text: string): unknown {
  const exact = text.replace(changingNumbers, `$1"${mark}$2"`)
  if (exact === text) return JSON.parse(text)
  try {
    return changeLeaves(JSON.parse(exact), readMark)
  } catch {
    // One of them stood in a text, which the mark has broken.
    const apart = text.replace(textsAndChangingNumbers, (match, before, number) => (number ? `${before}"${mark}${number}"` : match))
    return changeLeaves(JSON.parse(apart), readMark)
  }
}

/** Reads JSON with every number exact: a whole one beyond JavaScript's range is a bigint. */
export const readJson = (text: string): unknown => plain(readForRecords(text))

const bigintMark = `${mark}bigint `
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
