/** Returns the largest value of a chart's axis: the next multiple of 5, and at least 5. */
export const axisTop = (counts: readonly number[]) => Math.max(5, Math.ceil(Math.max(...counts) / 5) * 5)
