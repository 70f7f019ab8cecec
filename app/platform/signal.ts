/** What is reported to those who listen. Taking the handler off again is the answer of `on`. */
export class Signal<T = void> {
  protected handlers: ((value: T) => void)[] = []

  on = (handler: (value: T) => void) => {
    this.handlers = [...this.handlers, handler]
    return () => {
      this.handlers = this.handlers.filter((other) => other !== handler)
    }
  }

  fire(value: T) {
    for (const handler of this.handlers) handler(value)
  }
}
