import type { ChatEvents } from './events'
import type { User } from './records'
import type { ServiceCalls } from './serviceCalls'

// What the app and the service send each other over a connection, as JSON.

/**
 * The first frame on each connection, sent as `{ knock: … }`. This key must stay, because older builds send it. With a `session`,
 * the service resumes that session if it can.
 */
export interface Handshake {
  userID: string
  userSig: string
  session?: string
  /** The number of the last event that has arrived in that session. */
  seen?: number
  /** Files use a separate connection, which receives no events, so that slow uploads do not delay messages. */
  purpose?: 'chat' | 'files'
}

export interface Call {
  id: number
  call: keyof ServiceCalls
  values: unknown[]
}

/** A call also acknowledges all events up to `seen`, and the responses to all calls before `settled`. */
export type AppFrame = { knock: Handshake } | (Call & { seen: number; settled: number }) | { leave: true }

/** The events of one group of listeners. The type of `values` depends on `name`. */
type EventsOf<On extends keyof ChatEvents, Events = ChatEvents[On]> = {
  [Name in keyof Events]: { event: number; on: On; name: Name; values: Events[Name] extends (...values: infer V) => void ? V : never }
}[keyof Events]
export type EventFrame = { [On in keyof ChatEvents]: EventsOf<On> }[keyof ChatEvents]

export type ServiceFrame =
  | { welcome: { session: string; resumed: boolean; self: User } }
  | { refused: { code: number; desc: string } }
  | { id: number; code: number; desc: string; data: unknown }
  | EventFrame

/** An encoded frame: text, or bytes if the call contains binary data. */
export type Packet = string | Uint8Array<ArrayBuffer>

const lineFeed = 10 // separates the JSON from binary data, because `JSON.stringify` writes no line feeds
/** No valid frame is nested this deep. Copying much deeper ones would overflow the stack. */
const maxDepth = 100

/** Binary data, which can only be the last value of a call, is appended to the JSON. */
export function encodeFrame(frame: AppFrame | ServiceFrame): Packet {
  const bytes = 'call' in frame && frame.values.at(-1)
  if (!(bytes instanceof Uint8Array)) return JSON.stringify(frame)
  const json = new TextEncoder().encode(`${JSON.stringify(frame, (_name, value) => (value === bytes ? null : value))}\n`)
  const packet = new Uint8Array(json.length + bytes.length)
  packet.set(json)
  packet.set(bytes, json.length)
  return packet
}

export function decodeFrame<Frame extends AppFrame | ServiceFrame>(packet: Packet): Frame {
  if (typeof packet === 'string') return limitDepth(JSON.parse(packet), maxDepth)
  const jsonEnd = packet.indexOf(lineFeed)
  const frame = limitDepth(JSON.parse(new TextDecoder().decode(packet.subarray(0, jsonEnd))), maxDepth)
  frame.values.splice(-1, 1, packet.subarray(jsonEnd + 1))
  return frame
}

/** Replaces objects that are nested deeper than `levels` by null. */
function limitDepth(value: any, levels: number) {
  for (const name in value) {
    if (typeof value[name] !== 'object') continue
    value[name] = levels ? limitDepth(value[name], levels - 1) : null
  }
  return value
}
