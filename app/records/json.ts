import { changeLeaves, plain, WholeDouble } from './mapping'

/**
 * Numbers that `JSON.parse` would change: integers beyond the safe range, and whole numbers written as decimals. `(?:\s+)?` is
 * faster than `\s*`.
 */
const changingNumberPattern = String.raw`([:,[](?:\s+)?)(-?(?:\d{17,}|9\d{15}|\d+(?:\.0+|(?:\.\d+)?[eE][-+]?\d+)))(?=\s*[,\]}])`
const changingNumbers = new RegExp(changingNumberPattern, 'g')
/**
 * Also matches strings, so that numbers inside them are skipped. The closing quote is optional: otherwise each quote in an
 * unclosed string would start another slow search.
 */
const textsAndChangingNumbers = new RegExp(String.raw`"(?:[^"\\]|\\.)*"?|${changingNumberPattern}`, 'g')

/** Marks a number that `JSON.parse` would change: the number becomes a string that begins with this character. */
const mark = '\u{F0000}'
const markedNumber = new RegExp(`^${mark}(-?\\d[-+.\\deE]*)$`, 'u')

function readMark(value: unknown): unknown {
  const literal = typeof value === 'string' && value.startsWith(mark) && markedNumber.exec(value)?.[1]
  if (!literal) return value
  const number = Number(literal)
  if (/^-?\d+$/.test(literal)) return Number.isSafeInteger(number) ? number : BigInt(literal)
  return Number.isInteger(number) ? new WholeDouble(number) : number
}

/** Parses JSON for the schemas of `mapping.ts`. Numbers keep their exact form, because their type depends on the field. */
export function readForRecords(text: string): unknown {
  const markedText = text.replace(changingNumbers, `$1"${mark}$2"`)
  if (markedText === text) return JSON.parse(text)
  try {
    return changeLeaves(JSON.parse(markedText), readMark)
  } catch {
    // A number inside a string was marked, too, which has made the JSON invalid. So this time, strings are skipped.
    const validText = text.replace(textsAndChangingNumbers, (match, prefix, number) => (number ? `${prefix}"${mark}${number}"` : match))
    return changeLeaves(JSON.parse(validText), readMark)
  }
}

/** Parses JSON without losing digits: integers beyond the safe range become a bigint. */
export const readJson = (text: string): unknown => plain(readForRecords(text))

const bigintMark = `${mark}bigint `
const markedBigint = new RegExp(`"${bigintMark}(-?\\d+)"`, 'gu')

/** Writes JSON, with each bigint as a plain number. */
export function writeJson(value: unknown): string {
  let hasBigint = false
  const text = JSON.stringify(value, (_key, item) => {
    if (typeof item !== 'bigint') return item
    hasBigint = true
    return bigintMark + item
  })
  return hasBigint ? text.replace(markedBigint, '$1') : text
}
