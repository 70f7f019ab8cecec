/** Calls one listener. Its error is reported, and doesn't keep the event from the other listeners. */
function callListener(listener: () => void) {
  try {
    listener()
  } catch (error) {
    const report = globalThis.reportError ?? console.error
    report(error)
  }
}

/** An event with listeners. `on` returns a function that removes the listener. */
export class Signal<T = void> {
  protected handlers: ((value: T) => void)[] = []

  get hasListeners() {
    return this.handlers.length > 0
  }

  on = (handler: (value: T) => void) => {
    this.handlers = [...this.handlers, handler]
    return () => {
      this.handlers = this.handlers.filter((other) => other !== handler)
    }
  }

  fire(value: T) {
    for (const handler of this.handlers) callListener(() => handler(value))
  }
}

type Handlers<Events> = { [Name in keyof Events]: (...values: any[]) => void }

/** Several named events. A listener is an object with a function for each event that it needs. */
export class SignalGroup<Events extends Handlers<Events>> {
  private listeners: Partial<Events>[] = []

  on = (handlers: Partial<Events>) => {
    this.listeners = [...this.listeners, handlers]
    return () => {
      this.listeners = this.listeners.filter((other) => other !== handlers)
    }
  }

  fire = <Name extends keyof Events>(name: Name, ...values: Parameters<Events[Name]>) => {
    for (const listener of this.listeners) callListener(() => listener[name]?.(...values))
  }
}
