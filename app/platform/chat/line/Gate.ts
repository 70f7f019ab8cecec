/** A state that can be awaited, such as being connected. Callers resume in the order in which they began to wait. */
export class Gate {
  isOpen = false
  /** Resolves when the gate is open. */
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
