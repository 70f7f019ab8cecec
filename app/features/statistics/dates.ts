import dayjs from 'dayjs'

const dayText = 'YYYY-MM-DD'

/** Days are kept as 2024-03-05, months and years as one of their days. */
export const today = () => dayjs().format(dayText)
export const monthStart = (day: string) => `${day.slice(0, 7)}-01`
export const dateOf = (day: string) => dayjs(day, dayText).toDate()

/** The days that figures can be asked for. */
export const bounds = { min: new Date(1990, 0, 1), max: new Date(2050, 11, 1) }
