import dayjs from 'dayjs'

const written = /^\d{4}[-/]\d\d?[-/]\d\d?([ T]\d\d?:\d\d)?/

/**
 * A moment of the back end's as people read it: "06-18 09:30", with its year where that is not this one, and without a clock where it
 * names a day alone. What is no time stands as it came.
 */
export function timeText(time: string | null | undefined): string {
  const match = written.exec(time ?? '')
  if (!match) return time ?? ''
  const moment = dayjs(time)
  const day = moment.year() === dayjs().year() ? 'MM-DD' : 'YYYY-MM-DD'
  return moment.format(match[1] ? `${day} HH:mm` : day)
}
