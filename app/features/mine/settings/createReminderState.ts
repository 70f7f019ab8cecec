import { type BaseController, withoutIndicator } from '../../../core/BaseController'
import { any } from '../../../records/mapping'

/** Loads into `isBindMp` whether the user gets reminders in WeChat. A response without data doesn't change `isBindMp`. */
export const createReminderState = (controller: BaseController<any> & { isBindMp: boolean | null }, { isManual = false } = {}) =>
  controller.remoteValue<boolean, object>(any, '/appapi/bindMp/isBind', {
    ...withoutIndicator,
    isManual,
    onLoaded: (isBindMp) => {
      controller.isBindMp = isBindMp
    },
  })
