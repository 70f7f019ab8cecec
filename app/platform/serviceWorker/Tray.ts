import { bell, take } from './mailbox'
import type { NotificationAnswer, NotificationData } from './notifications'

export interface Notice {
  /** A new notification replaces the one of the same tag. */
  tag: string
  title: string
  body: string
  /** Comes back with a tap on it. */
  payload?: string
  isSilent?: boolean
  vibrate?: boolean
}

/** Those of the phone's notifications that one facility shows. */
export class Tray {
  private stopListening = () => {}
  private changing: Promise<void> = Promise.resolve()

  constructor(private readonly owner: string) {}

  show = (notice: Notice) => this.inTurn(() => this.showNow(notice))

  /** All of them, or the one with a tag. */
  clear = (tag?: string) => this.inTurn(() => this.clearNow(tag))

  /** One after the other: of several at once the browser loses some. */
  private inTurn(change: () => Promise<void>): Promise<void> {
    const changed = this.changing.then(change)
    this.changing = changed.catch(() => {})
    return changed
  }

  private async showNow({ tag, title, body, payload, isSilent = false, vibrate = true }: Notice) {
    if (globalThis.Notification?.permission !== 'granted') return
    const registration = await navigator.serviceWorker?.getRegistration()
    await registration?.showNotification(title, {
      body,
      tag: `${this.owner} ${tag}`,
      renotify: true,
      silent: isSilent,
      vibrate: vibrate && !isSilent ? [200] : undefined,
      data: { owner: this.owner, payload: payload ?? null } satisfies NotificationData,
    } as NotificationOptions)
  }

  private async clearNow(tag?: string) {
    const registration = await navigator.serviceWorker?.getRegistration()
    const shown = (await registration?.getNotifications(tag === undefined ? {} : { tag: `${this.owner} ${tag}` })) ?? []
    for (const notification of shown) if (notification.data?.owner === this.owner) notification.close()
  }

  /** Drops the taps that nobody has asked for yet. */
  forgetTaps = () => take(this.owner)

  /** Hands over the taps, first those that have started the app. The handler takes the place of an earlier one. */
  async onTap(handler: (tap: NotificationAnswer) => void) {
    this.stopListening()
    const hear = async () => {
      for (const letter of await take(this.owner)) handler(await letter.json())
    }
    const listen = ({ data }: MessageEvent) => data === this.owner && void hear()
    bell.addEventListener('message', listen)
    this.stopListening = () => bell.removeEventListener('message', listen)
    await hear()
  }
}
