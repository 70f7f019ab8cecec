import { app } from '../app'
import { createChatClient } from './createChatClient'
import { socketTransport, type Transport } from './protocol/transport'

export { type ChatClient, createChatClient } from './createChatClient'
export { Thread } from './phone/Thread'
export * from './protocol'
export type { CreatedMessage } from './sending/MessageFactory'

const getServiceUrl = () => new URL(import.meta.env.VITE_CHAT_ADDRESS || '/chat', location.href).href
let transport: Transport = (handlers) => socketTransport(getServiceUrl())(handlers)

/** Replaces the transport, from the next connection on. */
export function setChatTransport(newTransport: Transport) {
  transport = newTransport
}

/** The app's client of the chat service. */
export const chat = createChatClient(
  (handlers) => transport(handlers),
  async () => {
    const [{ files }, { downloadToFile: toFile }] = await Promise.all([import('../files'), import('../downloads/downloadToFile')])
    return { ...files, toFile }
  },
)
// Replaces the connection even when the phone goes offline. Otherwise the old socket would buffer messages, and send them once the
// phone is back online.
app.onOnline(() => chat.wake(true))
app.onLeaving(() => chat.saveNow())
app.onLifecycle((lifecycle) => lifecycle === 'resumed' && chat.wake(false))
