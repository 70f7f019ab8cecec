/** Tells one listener. Its error is its own: those behind it hear the event all the same. */
function tell(listener: () => void) {
  try {
    listener()
  } catch (error) {
    const report = globalThis.reportError ?? console.error
    report(error)
  }
}

/** What is reported to those who listen. Taking the handler off again is the answer of `on`. */
export class Signal<T = void> {
  protected handlers: ((value: T) => void)[] = []

  get isHeard() {
    return this.handlers.length > 0
  }

  on = (handler: (value: T) => void) => {
    this.handlers = [...this.handlers, handler]
    return () => {
      this.handlers = this.handlers.filter((other) => other !== handler)
    }
  }

  fire(value: T) {
    for (const handler of this.handlers) tell(() => handler(value))
  }
}

type Handlers<Events> = { [Name in keyof Events]: (...values: any[]) => void }

/** Several signals that belong together. A listener names those that it wants to hear. */
export class SignalGroup<Events extends Handlers<Events>> {
  private listeners: Partial<Events>[] = []

  on = (handlers: Partial<Events>) => {
    this.listeners = [...this.listeners, handlers]
    return () => {
      this.listeners = this.listeners.filter((other) => other !== handlers)
    }
  }

  fire = <Name extends keyof Events>(name: Name, ...values: Parameters<Events[Name]>) => {
    for (const listener of this.listeners) tell(() => listener[name]?.(...values))
  }
}
