import type { User } from '../people'

interface Notice {
  title: string
  content: string
  /** Id of an order in the marketplace. */
  orderId?: string
  /** Tells the app what has happened, and which page a tap opens. */
  payload: { type: string; url?: string }
}

/** Stands in for the push service. Phones are identified by the id in their requests. */
export class Pushes {
  private readonly usersByPhone = new Map<string, User>()
  private readonly listeners = new Map<string, (text: string) => void>()

  /** Assigns a phone to its latest user, who alone gets pushes there. */
  assignPhone(user: User, phone: string | undefined) {
    if (phone) this.usersByPhone.set(phone, user)
  }

  connect(phone: string, listener: (text: string) => void) {
    this.listeners.set(phone, listener)
    return () => {
      if (this.listeners.get(phone) === listener) this.listeners.delete(phone)
    }
  }

  send(user: User, { payload, ...notice }: Notice) {
    const text = JSON.stringify({ ...notice, payload: JSON.stringify(payload) })
    for (const [phone, listener] of this.listeners) if (this.usersByPhone.get(phone) === user) listener(text)
  }
}
