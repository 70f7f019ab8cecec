const percent = (share: number) => `${(share * 100).toFixed(1)}%`

/** Returns the share of a part in percent. */
export const rateOf = (part: number, whole: number) => (whole ? percent(part / whole) : '0%')

/** Returns the growth in percent, or "--" if the earlier figure was 0. */
export const growthOf = (previous: number, current: number) => (previous ? percent((current - previous) / previous) : '--')
