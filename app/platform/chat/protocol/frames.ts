import type { ChatEvents } from './events'
import type { User } from './records'
import type { ServiceCalls } from './serviceCalls'

// What the app and the service send each other over a connection, as JSON.

/** The first word on each connection. With a session, the service goes on where that one broke off. */
export interface Knock {
  userID: string
  userSig: string
  session?: string
  /** The last event of that session that has arrived. */
  seen?: number
  /** Files have a connection of their own, so that a slow one holds up no message. It hears no events. */
  purpose?: 'chat' | 'files'
}

export interface Call {
  id: number
  call: keyof ServiceCalls
  values: unknown[]
}

/** A call tells too up to which event, and before which call, all has arrived. */
export type AppFrame = { knock: Knock } | (Call & { seen: number; settled: number }) | { leave: true }

export interface EventFrame<On extends keyof ChatEvents = keyof ChatEvents> {
  event: number
  on: On
  name: keyof ChatEvents[On]
  values: unknown[]
}

export type ServiceFrame =
  | { welcome: { session: string; resumed: boolean; self: User } }
  | { refused: { code: number; desc: string } }
  | { id: number; code: number; desc: string; data: unknown }
  | EventFrame
