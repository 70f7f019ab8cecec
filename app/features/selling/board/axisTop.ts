/** Where the axis of a chart ends: at the next multiple of 5, and never below it. */
export const axisTop = (counts: readonly number[]) => Math.max(5, Math.ceil(Math.max(...counts) / 5) * 5)
