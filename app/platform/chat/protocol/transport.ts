import type { Packet } from './frames'

/** A connection to the chat service that carries packets, in order, until it closes. */
export interface PacketConnection {
  send(packet: Packet): void
  close(): void
}

/** Called only after the transport has returned the connection. */
export interface PacketConnectionHandlers {
  opened(): void
  received(packet: Packet): void
  closed(): void
}

export type Transport = (handlers: PacketConnectionHandlers) => PacketConnection

type SocketClass = new (address: string) => Pick<WebSocket, 'send' | 'close' | 'onopen' | 'onmessage' | 'onclose'>

/** Connects by WebSocket. Node has none before version 22, so callers there pass a class. */
export const socketTransport =
  (address: string, Socket: SocketClass = WebSocket): Transport =>
  ({ opened, received, closed }) => {
    const socket = new Socket(address.replace(/^http/, 'ws'))
    socket.onopen = opened
    socket.onmessage = ({ data }: MessageEvent) => received(String(data))
    socket.onclose = closed
    return socket
  }
