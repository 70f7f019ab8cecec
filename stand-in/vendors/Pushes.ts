import type { User } from '../people'

interface Notice {
  title: string
  content: string
  /** Of the marketplace. */
  orderId?: string
  /** What a tap on it opens, and what the app does about it. */
  payload: { type: string; url?: string }
}

/** What the push service brings to phones, each known by the id that its requests carry. */
export class Pushes {
  private readonly owners = new Map<string, User>()
  private readonly lines = new Map<string, (text: string) => void>()

  /** Whoever uses a phone last is whom it is told about. */
  meet(user: User, phone: string | undefined) {
    if (phone) this.owners.set(phone, user)
  }

  connect(phone: string, line: (text: string) => void) {
    this.lines.set(phone, line)
    return () => {
      if (this.lines.get(phone) === line) this.lines.delete(phone)
    }
  }

  send(user: User, { payload, ...notice }: Notice) {
    const text = JSON.stringify({ ...notice, payload: JSON.stringify(payload) })
    for (const [phone, line] of this.lines) if (this.owners.get(phone) === user) line(text)
  }
}
