import { observable } from 'mobx'

/**
 * The quantity of some goods in the cart. Each tap changes `wanted` at once, but only one request is in flight at a time. After
 * the last response, `wanted` is the quantity on the back end.
 */
export class CartCount {
  @observable accessor wanted: number
  /** Set while changes are being sent. */
  sending: Promise<boolean> | null = null

  constructor(
    /** The quantity on the back end. */
    private savedCount: number,
    /** Limits the initial quantity; null or 0 for no limit. */
    stock: number | null,
    /** Changes the quantity on the back end. Resolves to the new quantity, or to null on failure. */
    private readonly change: (from: number, to: number) => Promise<number | null>,
  ) {
    this.wanted = stock ? Math.min(savedCount, stock) : savedCount
  }

  set(count: number) {
    this.wanted = count
    void this.send()
  }

  /** Resolves to whether the back end has the wanted quantity. */
  send = (): Promise<boolean> => {
    this.sending ??= this.sendChanges().finally(() => (this.sending = null))
    return this.sending
  }

  private async sendChanges(): Promise<boolean> {
    while (this.wanted !== this.savedCount) {
      const requestedCount = this.wanted
      const returnedCount = await this.change(this.savedCount, requestedCount)
      if (returnedCount === null) {
        this.wanted = this.savedCount
        return false
      }
      this.savedCount = returnedCount
      if (this.wanted === requestedCount) this.wanted = returnedCount
    }
    return true
  }
}
