import dayjs from 'dayjs'

/** Formats a time like the back end. Default: now. */
export const formatTime = (moment = dayjs()) => moment.format('YYYY-MM-DD HH:mm:ss')

export const hoursAgo = (hours: number) => formatTime(dayjs().subtract(hours, 'hour'))

/** Duration of a review by the company. In production, it takes days. */
export const reviewMs = 120_000

/** Runs `action` after a delay. The timer doesn't keep the process running. */
export function runLater(ms: number, action: () => void) {
  const timer: unknown = setTimeout(action, ms)
  ;(timer as { unref?(): void }).unref?.()
}
