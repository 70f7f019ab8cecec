const directions: Record<string, 1 | -1> = { asc: 1, false: 1, desc: -1, true: -1 }

/**
 * The rows as a request wants them ordered. `direction` is "asc" or "desc", or whether the largest stands first; null
 * when one may not sort like that.
 */
export function sorted<Row extends object>(rows: Row[], key: unknown, direction: unknown, keys: readonly string[]): Row[] | null {
  const sign = Object.hasOwn(directions, String(direction)) ? directions[String(direction)]! : null
  if (sign === null || !keys.includes(String(key))) return null
  return rows.toSorted(
    (one, other) => sign * compare((one as Record<string, unknown>)[String(key)], (other as Record<string, unknown>)[String(key)]),
  )
}

/** By size what begins with a number, such as a rate in percent; else by the alphabet. */
function compare(one: unknown, other: unknown) {
  const difference = Number.parseFloat(String(one)) - Number.parseFloat(String(other))
  return Number.isNaN(difference) ? String(one ?? '').localeCompare(String(other ?? ''), 'zh') : difference
}
