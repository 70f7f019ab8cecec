import { readJson } from '../records/json'
import { isObject } from '../records/mapping'

/** The JSON object that a text from outside holds; null when it holds anything else. */
export function readObject(text: unknown): Record<string, any> | null {
  if (typeof text !== 'string' || !text) return null // most messages carry nothing, and a refusal of the reader is dear
  try {
    const value = readJson(text)
    return isObject(value) ? value : null
  } catch {
    return null
  }
}
