import dayjs, { type Dayjs } from 'dayjs'
import { createAtom } from 'mobx'
import { now } from '../../core/helpers/now'

let timer: ReturnType<typeof setInterval>
const minute = createAtom(
  'minute',
  () => {
    timer = setInterval(() => minute.reportChanged(), 60_000)
  },
  () => clearInterval(timer),
)

/** The current time. Components that show it are drawn again every minute. */
function getCurrentTime(): Dayjs {
  minute.reportObserved()
  return now()
}

const weekdays = ['星期天', '星期一', '星期二', '星期三', '星期四', '星期五', '星期六']

/** The number of midnights since `time`. A time in the future counts as today. */
const daysSince = (time: Dayjs, currentTime: Dayjs) => Math.max(0, currentTime.startOf('day').diff(time.startOf('day'), 'day'))

/** The time above a message, such as "昨天 23:50". */
export function getTimeForMessage(seconds: number): string {
  const [time, currentTime] = [dayjs.unix(seconds), getCurrentTime()]
  const clockTime = time.format('HH:mm')
  const days = daysSince(time, currentTime)
  if (days === 0) return clockTime
  if (time.year() !== currentTime.year()) return time.format('YYYY-MM-DD HH:mm')
  if (days === 1) return `昨天 ${clockTime}`
  return days < 7 ? `${weekdays[time.day()]} ${clockTime}` : time.format('MM-DD HH:mm')
}

/** The time in the conversation list, such as "45 分钟前" or "星期二". Empty for conversations without messages, whose time is 0. */
export function getTimeStringForChat(seconds: number): string {
  const [time, currentTime] = [dayjs.unix(seconds), getCurrentTime()]
  if (time.year() < 1971) return ''
  const days = daysSince(time, currentTime)
  const minutes = currentTime.diff(time, 'minute')
  if (days >= 7) return time.format(time.year() === currentTime.year() ? 'MM/DD' : 'YYYY/MM/DD')
  if (days > 2) return weekdays[time.day()]!
  if (days > 0) return days === 1 ? '昨天' : '前天'
  if (minutes > 59) return time.format('H:mm')
  return minutes < 2 ? '现在' : `${minutes} 分钟前`
}
