import { type BaseController, inBackground } from '../../../core/BaseController'
import { any } from '../../../records/mapping'

/** Whether the user gets reminders in WeChat; null when the back end does not say. */
export async function readMpBind(controller: BaseController<any>): Promise<boolean | null> {
  const { succeeded, result } = await controller.postRequest(any, '/appapi/bindMp/isBind', inBackground)
  return succeeded && typeof result === 'boolean' ? result : null
}
