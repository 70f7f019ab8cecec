import { observable } from 'mobx'

/**
 * The quantity of some goods in the cart. Each tap changes `wanted` at once, but only one request is in flight at a time. In the
 * end, the quantity on the back end is shown.
 */
export class CartCount {
  @observable accessor wanted: number
  /** Set while changes are being sent. */
  sending: Promise<boolean> | null = null

  constructor(
    /** The quantity on the back end. */
    private saved: number,
    /** Limits the initial quantity; null or 0 for no limit. */
    stock: number | null,
    /** Changes the quantity on the back end. Resolves to the new quantity, or to null on failure. */
    private readonly change: (from: number, to: number) => Promise<number | null>,
  ) {
    this.wanted = stock ? Math.min(saved, stock) : saved
  }

  set(count: number) {
    this.wanted = count
    void this.send()
  }

  /** Resolves to whether the back end has the wanted quantity. */
  send = (): Promise<boolean> => {
    this.sending ??= this.sendAll().finally(() => (this.sending = null))
    return this.sending
  }

  private async sendAll(): Promise<boolean> {
    while (this.wanted !== this.saved) {
      const asked = this.wanted
      const answered = await this.change(this.saved, asked)
      if (answered === null) {
        this.wanted = this.saved
        return false
      }
      this.saved = answered
      if (this.wanted === asked) this.wanted = answered
    }
    return true
  }
}
