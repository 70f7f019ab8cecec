const directions: Record<string, 1 | -1> = { asc: 1, false: 1, desc: -1, true: -1 }

/**
 * Sorts rows by one of `keys`. `direction` is "asc" or "desc", or a boolean that is true for descending order. Returns null if
 * `key` or `direction` is invalid.
 */
export function sorted<Row extends object>(rows: Row[], key: unknown, direction: unknown, keys: readonly string[]): Row[] | null {
  const sign = Object.hasOwn(directions, String(direction)) ? directions[String(direction)]! : null
  if (sign === null || !keys.includes(String(key))) return null
  return rows.toSorted((a, b) => sign * compare((a as Record<string, unknown>)[String(key)], (b as Record<string, unknown>)[String(key)]))
}

/** Compares values that begin with a number by size, such as "12%". Compares others alphabetically. */
function compare(a: unknown, b: unknown) {
  const difference = Number.parseFloat(String(a)) - Number.parseFloat(String(b))
  return Number.isNaN(difference) ? String(a ?? '').localeCompare(String(b ?? ''), 'zh') : difference
}
