import dayjs from 'dayjs'
import { now } from '../../core/helpers/now'

/** The format of days, such as 2024-03-05. Months and years are stored as one of their days. */
const dayFormat = 'YYYY-MM-DD'

export const today = () => now().format(dayFormat)
/** Returns today if `date` is missing. */
export const formatDay = (date?: Date | string) => (date ? dayjs(date) : now()).format(dayFormat)
export const parseDay = (day: string) => dayjs(day, dayFormat).toDate()

export const monthStart = (day: string) => `${day.slice(0, 7)}-01`
/** From 1 to 12. */
export const monthNumber = (day: string) => Number(day.slice(5, 7))

const lengthByPrecision = { year: 4, month: 7, day: 10 }
export type ReportDatePrecision = keyof typeof lengthByPrecision

/** Shortens a day to its month or year, depending on the precision. */
export const dateText = (day: string, precision: ReportDatePrecision) => day.slice(0, lengthByPrecision[precision])
