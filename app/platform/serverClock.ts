import { observable } from 'mobx'

/** Later moments than a timer can wait for. */
const longestWaitMs = 2 ** 31 - 1

/**
 * The right time. A phone's own clock can be wrong by days; what others signed or sent, and what they check, goes by this one. Until the
 * chat service has told the time, it is the phone's.
 */
class ServerClock {
  /** How far it is ahead of the phone's. */
  @observable private accessor aheadMs = 0
  /** Moments that were waited for, and have come. */
  @observable private accessor pastMoments = 0
  private readonly awaited = new Set<number>()

  /** In milliseconds, as `Date.now()` has it. */
  get now(): number {
    return Date.now() + this.aheadMs
  }
  get seconds(): number {
    return Math.floor(this.now / 1000)
  }

  /** Takes what the service has answered, in whole seconds, to whoever asked at that moment of the phone's clock. */
  set(seconds: number, askedAt = Date.now()) {
    const least = seconds * 1000 - Date.now()
    const most = (seconds + 1) * 1000 - askedAt
    if (this.aheadMs >= least && this.aheadMs <= most) return
    this.awaited.clear() // whoever waits asks again now, and waits for the right moment
    this.aheadMs = least
  }

  /** The phone is awake again. Timers stood still while it slept. */
  wake() {
    this.awaited.clear()
    this.pastMoments++
  }

  /** Whether a moment, in seconds, is still to come. Whoever shows it is drawn anew when it comes. */
  isAhead(seconds: number): boolean {
    void this.pastMoments
    const restMs = seconds * 1000 - this.now
    if (restMs > 0 && restMs < longestWaitMs && !this.awaited.has(seconds)) {
      this.awaited.add(seconds)
      setTimeout(() => {
        this.awaited.delete(seconds)
        this.pastMoments++
      }, restMs)
    }
    return restMs > 0
  }
}
export const serverClock = new ServerClock()
