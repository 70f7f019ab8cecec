import dayjs from 'dayjs'

/** A moment as the back end writes it; now, when it is left out. */
export const timeText = (moment = dayjs()) => moment.format('YYYY-MM-DD HH:mm:ss')

export const hoursAgo = (hours: number) => timeText(dayjs().subtract(hours, 'hour'))

/** Somebody at the platform decides quickly here; it takes days elsewhere. */
export const decidesAfterMs = 120_000

/** Happens by itself after a while. It keeps no process running. */
export function later(ms: number, happen: () => void) {
  const timer: unknown = setTimeout(happen, ms)
  ;(timer as { unref?(): void }).unref?.()
}
