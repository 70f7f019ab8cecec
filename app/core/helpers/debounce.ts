/** Calls `run` with the latest values, `ms` after the last call. */
export function debounce<Values extends unknown[]>(run: (...values: Values) => void, ms: number) {
  let timer: ReturnType<typeof setTimeout>
  return (...values: Values) => {
    clearTimeout(timer)
    timer = setTimeout(() => run(...values), ms)
  }
}
