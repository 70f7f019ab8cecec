const percent = (share: number) => `${(share * 100).toFixed(1)}%`

/** How much of the whole a part is. */
export const rateOf = (part: number, whole: number) => (whole ? percent(part / whole) : '0%')

/** By how much a figure has grown; from nothing there is no rate. */
export const growthOf = (before: number, now: number) => (before ? percent((now - before) / before) : '--')
