import { AppEvent } from '../../../core/events'

/** The user has opened a notice. The value is its id. */
export const NoticeRead = new AppEvent<number | bigint>()
