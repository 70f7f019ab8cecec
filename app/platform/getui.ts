import { SignalGroup } from './signal'
import { listenToBackEnd } from './simulation/listenToBackEnd'
import { stableId } from './simulation/stableId'

interface GeTuiEvents {
  clientId(id: string): void
  payload(event: { payloadMsg?: string }): void
  messageData(event: { payload?: string }): void
}

/** The events of the push service. Because the service is simulated, its pushes come from the stand-in. */
export const getuiEvents = new SignalGroup<GeTuiEvents>()

export const getui = {
  async start() {
    const id = stableId('getui')
    getuiEvents.fire('clientId', id)
    listenToBackEnd('pushes', id, (payloadMsg) => getuiEvents.fire('payload', { payloadMsg }))
  },
  on: getuiEvents.on,
}
