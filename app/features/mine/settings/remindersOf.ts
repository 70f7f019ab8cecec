import { type BaseController, inBackground } from '../../../core/BaseController'
import { any } from '../../../records/mapping'

/** Reads whether the user gets reminders in WeChat into `isBindMp`. A response without data leaves `isBindMp` as it is. */
export const remindersOf = (controller: BaseController<any> & { isBindMp: boolean | null }, { isReadLater = false } = {}) =>
  controller.answerOf<boolean, object>(any, '/appapi/bindMp/isBind', {
    ...inBackground,
    isReadLater,
    take: (isBindMp) => {
      controller.isBindMp = isBindMp
    },
  })
