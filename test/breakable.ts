import type { Link, Transport } from '../app/platform/chat/protocol'

/** A line to the chat service that a test can cut: `setChatTransport(line.transport)`. */
export function breakable(connect: Transport) {
  const links = new Set<Link>()
  const line = {
    isDown: false,
    cut() {
      line.isDown = true
      for (const link of links) link.close()
    },
    transport: ((handlers) => {
      if (line.isDown) {
        setTimeout(handlers.closed)
        return { send() {}, close() {} }
      }
      const link = connect(handlers)
      links.add(link)
      return link
    }) as Transport,
  }
  return line
}
