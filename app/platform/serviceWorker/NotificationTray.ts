import { mailboxChannel, takeFromMailbox } from './mailbox'
import type { NotificationData, TappedAction } from './notifications'

export interface TrayNotification {
  /** A new notification replaces the one of the same tag. */
  tag: string
  title: string
  body: string
  /** Passed to the `onTap` handler. */
  payload?: string
  isSilent?: boolean
  vibrate?: boolean
}

/** The notifications of one part of the app, such as chat messages. */
export class NotificationTray {
  private stopListening = () => {}
  private lastChange: Promise<void> = Promise.resolve()

  constructor(private readonly owner: string) {}

  show = (notification: TrayNotification) => this.inTurn(() => this.showNow(notification))

  /** Removes all notifications, or the one with this tag. */
  clear = (tag?: string) => this.inTurn(() => this.clearNow(tag))

  /** Runs changes one after the other, because browsers lose some of several parallel ones. */
  private inTurn(change: () => Promise<void>): Promise<void> {
    const currentChange = this.lastChange.then(change)
    this.lastChange = currentChange.catch(() => {})
    return currentChange
  }

  private async showNow({ tag, title, body, payload, isSilent = false, vibrate = true }: TrayNotification) {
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
    const shownNotifications = (await registration?.getNotifications(tag === undefined ? {} : { tag: `${this.owner} ${tag}` })) ?? []
    for (const notification of shownNotifications) if (notification.data?.owner === this.owner) notification.close()
  }

  /** Drops the taps that have not been handled yet. */
  forgetTaps = () => takeFromMailbox(this.owner)

  /** Calls `handler` for every tap, first for those that started the app. Replaces the handler of an earlier call. */
  async onTap(handler: (tap: TappedAction) => void) {
    this.stopListening()
    const handleTaps = async () => {
      for (const message of await takeFromMailbox(this.owner)) handler(await message.json())
    }
    const handleMessage = ({ data }: MessageEvent) => data === this.owner && void handleTaps()
    mailboxChannel.addEventListener('message', handleMessage)
    this.stopListening = () => mailboxChannel.removeEventListener('message', handleMessage)
    await handleTaps()
  }
}
