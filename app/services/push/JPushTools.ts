/*
 * Sets up JPush step by step and, last, stores its registration id in `pushServiceIds`, which
 * `appHeaders` provides for requests.
 */
import { pushServiceIds } from '../../core/requests/appHeaders'
import { jpush } from '../../platform/jpush'

export const JPushTools = {
  async initJPush() {
    await jpush.setAuth(true)
    await jpush.setup({ channel: 'developer-default', production: true, debug: true })
    await jpush.applyAuthority({ sound: true, alert: true, badge: true })
    pushServiceIds.registrationId = await jpush.registrationId()
  },
}
