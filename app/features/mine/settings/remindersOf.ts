import { type BaseController, inBackground } from '../../../core/BaseController'
import { any } from '../../../records/mapping'

/** Whether the user gets reminders in WeChat. Where the back end does not say so, what is known stays. */
export const remindersOf = (controller: BaseController<any> & { isBindMp: boolean | null }, { isReadLater = false } = {}) =>
  controller.answerOf<boolean, object>(any, '/appapi/bindMp/isBind', {
    ...inBackground,
    isReadLater,
    take: (isBindMp) => {
      controller.isBindMp = isBindMp
    },
  })
