import { readJson, writeJson } from './json'
import { isObject } from './mapping'

/** An object sorts the keys that are numbers. With a mark before them, they keep the order in which they were written. */
export const numberMark = '\u{F0001}'
const numberKeys = /(?<!\\)"(\d+)"(?=\s*:)/g

/** Reads an object whose numeric keys carry `numberMark`; what is none reads as an empty one. */
export function readOrdered(text: string): Record<string, unknown> {
  try {
    const value = readJson((text || '{}').replace(numberKeys, `"${numberMark}$1"`))
    return isObject(value) ? value : {}
  } catch {
    return {}
  }
}

export const writeOrdered = (value: object) => writeJson(value).replaceAll(`"${numberMark}`, '"')
