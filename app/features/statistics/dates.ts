import dayjs from 'dayjs'

/** Days are kept as 2024-03-05, months and years as one of their days. */
const dayFormat = 'YYYY-MM-DD'

export const today = () => dayjs().format(dayFormat)
/** Today, without a date. */
export const dayOf = (date?: Date | string) => dayjs(date).format(dayFormat)
export const dateOf = (day: string) => dayjs(day, dayFormat).toDate()

export const monthStart = (day: string) => `${day.slice(0, 7)}-01`
/** From 1 to 12. */
export const monthNumber = (day: string) => Number(day.slice(5, 7))

const shownLengths = { year: 4, month: 7, day: 10 }
export type Precision = keyof typeof shownLengths

/** The day itself, or no more of it than its month or its year. */
export const shownDate = (day: string, precision: Precision) => day.slice(0, shownLengths[precision])
