import dayjs from 'dayjs'
import { serverClock } from '../../platform/serverClock'

/** The current time on the servers, because the phone's clock can be wrong by days. */
export const now = () => dayjs(serverClock.now)
