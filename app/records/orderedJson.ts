import { readJson, writeJson } from './json'
import { isObject } from './mapping'

/** A prefix for numeric keys. Without it, JavaScript would sort them, and their order in the JSON would be lost. */
export const numberMark = '\u{F0001}'
const numberKeys = /(?<!\\)"(\d+)"(?=\s*:)/g

/** Parses an object, and puts `numberMark` before its numeric keys. Returns an empty object for any other text. */
export function readOrdered(text: string): Record<string, unknown> {
  try {
    const value = readJson((text || '{}').replace(numberKeys, `"${numberMark}$1"`))
    return isObject(value) ? value : {}
  } catch {
    return {}
  }
}

export const writeOrdered = (value: object) => writeJson(value).replaceAll(`"${numberMark}`, '"')
