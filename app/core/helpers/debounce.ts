/** Runs with the last values of a burst, `ms` after it. */
export function debounce<Values extends unknown[]>(run: (...values: Values) => void, ms: number) {
  let timer: ReturnType<typeof setTimeout>
  return (...values: Values) => {
    clearTimeout(timer)
    timer = setTimeout(() => run(...values), ms)
  }
}
