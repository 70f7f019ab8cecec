/** Runs with the first values of a burst, once it has lasted `ms`. */
export function throttle<Values extends unknown[]>(run: (...values: Values) => void, ms: number) {
  let isWaiting = false
  return (...values: Values) => {
    if (isWaiting) return
    isWaiting = true
    setTimeout(() => {
      isWaiting = false
      run(...values)
    }, ms)
  }
}

/** Runs with the last values of a burst, `ms` after it. */
export function debounce<Values extends unknown[]>(run: (...values: Values) => void, ms: number) {
  let timer: ReturnType<typeof setTimeout>
  return (...values: Values) => {
    clearTimeout(timer)
    timer = setTimeout(() => run(...values), ms)
  }
}
