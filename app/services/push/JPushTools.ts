import { pushIds } from '../../core/appHeaders'
import { jpush } from '../../platform/jpush'

const appKey = import.meta.env.VITE_JPUSH_APP_KEY as string

export const JPushTools = {
  async initJPush() {
    await jpush.setAuth(true)
    await jpush.setup({ appKey, channel: 'developer-default', production: true, debug: true })
    await jpush.applyAuthority({ sound: true, alert: true, badge: true })
    pushIds.registrationId = await jpush.registrationId()
  },
}
