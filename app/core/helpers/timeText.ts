import dayjs from 'dayjs'
import { now } from './now'

const datePattern = /^\d{4}[-/]\d\d?[-/]\d\d?([ T]\d\d?:\d\d)?/

/**
 * Formats a time from the back end as "06-18 09:30", and a date as "06-18". The year is added if it is not the current one. Any
 * other text is returned unchanged.
 */
export function timeText(time: string | null | undefined): string {
  const match = datePattern.exec(time ?? '')
  if (!match) return time ?? ''
  const moment = dayjs(time)
  const dateFormat = moment.year() === now().year() ? 'MM-DD' : 'YYYY-MM-DD'
  return moment.format(match[1] ? `${dateFormat} HH:mm` : dateFormat)
}
