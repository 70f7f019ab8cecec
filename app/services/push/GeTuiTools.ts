/*
 * Turns GeTui messages into the app's own notifications. `initGeTui` stores the client id and
 * passes both kinds of message to `showNotice`. That parses the text, then the JSON string in its
 * `payload`, and also fires `LawMarketOrderPush` for marketplace orders.
 */
import { AppEvent } from '../../core/events'
import { pushServiceIds } from '../../core/requests/appHeaders'
import { getui } from '../../platform/getui'
import { readJsonObject } from '../readJsonObject'
import { NotificationHelper } from './NotificationHelper'

/** An order of the lawyers' marketplace has changed. */
export const LawMarketOrderPush = new AppEvent<{ orderId: string }>()

export const GeTuiTools = {
  async initGeTui() {
    // Registered before `start`, so that no early event is missed.
    getui.on({
      clientId: (id) => {
        pushServiceIds.getuiClientId = id
      },
      payload: ({ payloadMsg }) => GeTuiTools.showNotice(payloadMsg),
      messageData: ({ payload }) => GeTuiTools.showNotice(payload),
    })
    await getui.start()
  },

  showNotice(text: string | undefined) {
    const notice = readJsonObject(text)
    const payload = readJsonObject(notice?.payload)
    if (!notice || !payload) return
    const url = payload.type === 'notifyMessage' ? payload.url : ''
    void NotificationHelper.showNotification(notice.content, notice.title, { url })
    if (payload.type === 'lawMarketOrder' && notice.orderId) LawMarketOrderPush.fire({ orderId: notice.orderId })
  },
}
