import { SignalGroup } from './signal'
import { stableId } from './simulation/stableId'

interface JPushEvents {
  /** `receive`: a notification has arrived. `open`: it was tapped. */
  receive(notification: object): void
  open(notification: object): void
  message(message: object): void
}

/** The events of the push service. Because the service is simulated, there are none. */
const jpushEvents = new SignalGroup<JPushEvents>()

export const jpush = {
  setAuth: async (_enable: boolean) => {},
  setup: async (_settings: { channel: string; production: boolean; debug: boolean }) => {},
  applyAuthority: async (_kinds: { sound: boolean; alert: boolean; badge: boolean }) => {},
  registrationId: async () => stableId('jpush'),
  on: jpushEvents.on,
}
