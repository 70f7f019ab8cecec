import { type BaseController, withoutIndicator } from '../../../core/BaseController'
import { any } from '../../../records/mapping'

/** Reads whether the user gets reminders in WeChat into `isBindMp`. A response without data leaves `isBindMp` as it is. */
export const reminderStateOf = (controller: BaseController<any> & { isBindMp: boolean | null }, { isManual = false } = {}) =>
  controller.remoteValue<boolean, object>(any, '/appapi/bindMp/isBind', {
    ...withoutIndicator,
    isManual,
    onLoaded: (isBindMp) => {
      controller.isBindMp = isBindMp
    },
  })
