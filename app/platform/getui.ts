import { SignalGroup } from './signal'
import { stableId } from './simulation/stableId'

interface GeTuiEvents {
  clientId(id: string): void
  payload(event: { payloadMsg?: string }): void
  messageData(event: { payload?: string }): void
  clicked(): void
}

/** What the service would send. */
export const getuiEvents = new SignalGroup<GeTuiEvents>()

export const getui = {
  async start() {
    getuiEvents.fire('clientId', stableId('getui'))
  },
  on: getuiEvents.on,
}
