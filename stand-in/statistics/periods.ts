import dayjs from 'dayjs'

/** From one day to another, both included. Format: 2024-03-05. */
export interface Period {
  from: string
  to: string
}

const dayText = 'YYYY-MM-DD'

/** Returns the day, month or year that contains a day. */
export const periodOf = (unit: 'day' | 'month' | 'year', day: string | dayjs.Dayjs = dayjs()): Period => ({
  from: dayjs(day).startOf(unit).format(dayText),
  to: dayjs(day).endOf(unit).format(dayText),
})

export const isWithin = (day: string, { from, to }: Period) => day >= from && day <= to

/** Returns the weeks of a month, from Monday to Sunday. The first and the last are cut off at the month's ends. */
export function weeksOf(month: string) {
  const firstDay = dayjs(month).startOf('month')
  const today = dayjs().format(dayText)
  const starts = Array.from({ length: firstDay.daysInMonth() }, (_, index) => firstDay.add(index, 'day')).filter(
    (day) => day.date() === 1 || day.day() === 1,
  )
  return starts.map((start, index) => {
    const end = starts[index + 1]?.subtract(1, 'day') ?? firstDay.endOf('month')
    const period = { from: start.format(dayText), to: end.format(dayText) }
    return {
      start: period.from,
      end: period.to,
      order: index + 1,
      title: `第${index + 1}周 ${start.format('M.D')}-${end.format('M.D')}`,
      currentWeek: isWithin(today, period),
    }
  })
}

/** Returns the period that the request names: a range of days, a day, a week or a month. */
export function requestedPeriod({ beginTime, endTime, dayStart, weekStart, monthStart }: Record<string, any>): Period {
  if (beginTime) return { from: beginTime, to: endTime }
  if (dayStart) return periodOf('day', dayStart)
  const week = weekStart && weeksOf(weekStart).find(({ start }) => start === weekStart)
  return week ? { from: week.start, to: week.end } : periodOf('month', monthStart)
}
