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

/** What a connection carries: text, or bytes where a call brings some. */
export type Packet = string | Uint8Array<ArrayBuffer>

const lineFeed = 10 // which JSON does not contain
/** No frame of ours is this deep. Whoever copies one that is deeper fails. */
const deepest = 100

/** A piece of a file, the last value of its call, follows the JSON as it is. */
export function packetOf(frame: AppFrame | ServiceFrame): Packet {
  const bytes = 'call' in frame && frame.values.at(-1)
  if (!(bytes instanceof Uint8Array)) return JSON.stringify(frame)
  const json = new TextEncoder().encode(`${JSON.stringify(frame, (_name, value) => (value === bytes ? null : value))}\n`)
  const packet = new Uint8Array(json.length + bytes.length)
  packet.set(json)
  packet.set(bytes, json.length)
  return packet
}

export function frameIn<Frame extends AppFrame | ServiceFrame>(packet: Packet): Frame {
  if (typeof packet === 'string') return cutOff(JSON.parse(packet), deepest)
  const end = packet.indexOf(lineFeed)
  const frame = cutOff(JSON.parse(new TextDecoder().decode(packet.subarray(0, end))), deepest)
  frame.values.splice(-1, 1, packet.subarray(end + 1))
  return frame
}

/** Empties what lies further down than so many levels. */
function cutOff(parts: any, levels: number) {
  for (const name in parts) {
    if (typeof parts[name] !== 'object') continue
    parts[name] = levels ? cutOff(parts[name], levels - 1) : null
  }
  return parts
}
