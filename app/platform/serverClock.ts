import { observable } from 'mobx'

/** The longest delay of `setTimeout`. */
const maxDelayMs = 2 ** 31 - 1

/**
 * The servers' time. The device's clock can be wrong by days, so use this clock for every time that comes from a server or
 * another device, or is checked there. Until the chat service has sent its time, both are equal.
 */
class ServerClock {
  /** Server time minus device time. */
  @observable private accessor aheadMs = 0
  /** Incremented when an awaited time is reached, so that observers of `isInFuture` update. */
  @observable private accessor updateCount = 0
  private readonly awaitedSeconds = new Set<number>()

  /** In milliseconds, like `Date.now()`. */
  get now(): number {
    return Date.now() + this.aheadMs
  }
  get seconds(): number {
    return Math.floor(this.now / 1000)
  }

  /** Sets the time from a response of the chat service, in whole seconds. `requestedAt` is the device time of the request. */
  set(seconds: number, requestedAt = Date.now()) {
    const minAheadMs = seconds * 1000 - Date.now()
    const maxAheadMs = (seconds + 1) * 1000 - requestedAt
    if (this.aheadMs >= minAheadMs && this.aheadMs <= maxAheadMs) return
    this.awaitedSeconds.clear() // observers of `isInFuture` run again now, and start new timers
    this.aheadMs = minAheadMs
  }

  /** Call it when the device wakes up, because timers don't run during sleep. */
  wake() {
    this.awaitedSeconds.clear()
    this.updateCount++
  }

  /** Whether a time, in seconds, is in the future. MobX observers update when it is reached. */
  isInFuture(seconds: number): boolean {
    void this.updateCount
    const remainingMs = seconds * 1000 - this.now
    if (remainingMs > 0 && remainingMs < maxDelayMs && !this.awaitedSeconds.has(seconds)) {
      this.awaitedSeconds.add(seconds)
      setTimeout(() => {
        this.awaitedSeconds.delete(seconds)
        this.updateCount++
      }, remainingMs)
    }
    return remainingMs > 0
  }
}
export const serverClock = new ServerClock()
