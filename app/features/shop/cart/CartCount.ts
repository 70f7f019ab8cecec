import { observable } from 'mobx'

/**
 * How many of something the user wants. Each tap counts at once; what it comes to goes out when the answer before is there, and
 * in the end the back end's count holds.
 */
export class CartCount {
  @observable accessor wanted: number
  /** Until the back end has been told. */
  sending: Promise<boolean> | null = null

  constructor(
    /** As the back end has it. */
    private told: number,
    /** No more than there are in stock. */
    stock: number | null,
    /** Has the back end change it, and gives the new one; null when that has failed. */
    private readonly change: (from: number, to: number) => Promise<number | null>,
  ) {
    this.wanted = stock ? Math.min(told, stock) : told
  }

  set(count: number) {
    this.wanted = count
    void this.send()
  }

  /** Answers whether the back end has the count that the user wants. */
  send = (): Promise<boolean> => {
    this.sending ??= this.sendAll().finally(() => (this.sending = null))
    return this.sending
  }

  private async sendAll(): Promise<boolean> {
    while (this.wanted !== this.told) {
      const asked = this.wanted
      const answered = await this.change(this.told, asked)
      if (answered === null) {
        this.wanted = this.told
        return false
      }
      this.told = answered
      if (this.wanted === asked) this.wanted = answered
    }
    return true
  }
}
