import { observable } from 'mobx'
import { chat } from '../../platform/chat'
import { account } from '../core/account'
import { dataOf } from '../core/answers'

/** Later moments than a timer can wait for. */
const longestWaitMs = 2 ** 31 - 1

/** The chat service's clock: by it, members who were muted may speak again. */
class ServerClock {
  /** How far it is ahead of the phone's. */
  @observable private accessor aheadMs = 0
  /** Moments that were waited for, and have come. */
  @observable private accessor pastMoments = 0
  private readonly awaited = new Set<number>()

  constructor() {
    account.begin((userID) => void (userID && this.set()))
  }

  get seconds(): number {
    return Math.floor((Date.now() + this.aheadMs) / 1000)
  }

  /** Whether a moment, in seconds, is still to come. Whoever shows it is drawn anew when it comes. */
  isAhead(seconds: number): boolean {
    void this.pastMoments
    const restMs = seconds * 1000 - Date.now() - this.aheadMs
    if (restMs > 0 && restMs < longestWaitMs && !this.awaited.has(seconds)) {
      this.awaited.add(seconds)
      setTimeout(() => {
        this.awaited.delete(seconds)
        this.pastMoments++
      }, restMs)
    }
    return restMs > 0
  }

  private async set() {
    const seconds = await dataOf(chat.getServerTime())
    if (seconds) this.aheadMs = seconds * 1000 - Date.now()
  }
}
export const serverClock = new ServerClock()
