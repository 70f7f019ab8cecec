/** The app and the stand-in service share this folder, so its code must run both in browsers and in Node. */

export { containsKeyword } from './containsKeyword'
export * from './conversation'
export type * from './events'
export * from './frames'
export * from './message'
export type * from './records'
export * from './response'
export type * from './serviceCalls'
export type { PacketConnection, PacketConnectionHandlers, Transport } from './transport'
export * from './values'
