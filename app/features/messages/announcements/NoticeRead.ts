import { AppEvent } from '../../../core/events'

/** The user has opened a notice; its id. */
export const NoticeRead = new AppEvent<number | bigint>()
