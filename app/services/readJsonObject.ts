import { readJson } from '../records/json'
import { isObject } from '../records/mapping'

/** Parses untrusted text. Returns null if it is no JSON object. */
export function readJsonObject(text: unknown): Record<string, any> | null {
  if (typeof text !== 'string' || !text) return null // most messages have no data, and a failed parse is slow
  try {
    const value = readJson(text)
    return isObject(value) ? value : null
  } catch {
    return null
  }
}
