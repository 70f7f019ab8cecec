/** What is there at times, and can be waited for. Those who wait go on in the order in which they came. */
export class Gate {
  isOpen = false
  /** Done when it is open. */
  opened!: Promise<void>
  private resolve!: () => void

  constructor() {
    this.renew()
  }

  open() {
    this.isOpen = true
    this.resolve()
  }

  close() {
    if (this.isOpen) this.renew()
    this.isOpen = false
  }

  private renew() {
    this.opened = new Promise((resolve) => {
      this.resolve = resolve
    })
  }
}
