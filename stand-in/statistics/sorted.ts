const directions: Record<string, 1 | -1> = { asc: 1, false: 1, desc: -1, true: -1 }

/**
 * Sorts rows by one of `keys`. `direction` is "asc" or "desc", or a boolean that is true for descending order. Returns null if
 * `key` or `direction` is invalid.
 */
export function sorted<Row extends object>(rows: Row[], key: unknown, direction: unknown, keys: readonly string[]): Row[] | null {
  const sign = Object.hasOwn(directions, String(direction)) ? directions[String(direction)]! : null
  if (sign === null || !keys.includes(String(key))) return null
  return rows.toSorted(
    (one, other) => sign * compare((one as Record<string, unknown>)[String(key)], (other as Record<string, unknown>)[String(key)]),
  )
}

/** Compares values that begin with a number by size, such as "12%". Compares others alphabetically. */
function compare(one: unknown, other: unknown) {
  const difference = Number.parseFloat(String(one)) - Number.parseFloat(String(other))
  return Number.isNaN(difference) ? String(one ?? '').localeCompare(String(other ?? ''), 'zh') : difference
}
