/** All that the app and the service share. It runs in the page and in Node. */
export * from './answer'
export type * from './calls'
export type * from './events'
export * from './message'
export { newID } from './newID'
export * from './records'
export type { Link, LinkHandlers, Transport } from './transport'
export * from './values'
