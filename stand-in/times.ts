import dayjs from 'dayjs'

/** A moment as the back end writes it; now, when it is left out. */
export const timeText = (moment = dayjs()) => moment.format('YYYY-MM-DD HH:mm:ss')

export const hoursAgo = (hours: number) => timeText(dayjs().subtract(hours, 'hour'))
