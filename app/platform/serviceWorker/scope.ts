/** The global scope of a service worker. TypeScript is set up for pages, and lacks these types. */
interface WorkerScope {
  registration: ServiceWorkerRegistration
  clients: {
    matchAll(options: { type: 'window'; includeUncontrolled: boolean }): Promise<OpenPage[]>
    openWindow(url: string): Promise<OpenPage | null>
  }
  skipWaiting(): Promise<void>
  addEventListener<Name extends keyof WorkerEvents>(name: Name, handler: (event: WorkerEvents[Name]) => void): void
}

interface OpenPage {
  id: string
  url: string
  frameType: 'top-level' | 'nested' | 'auxiliary' | 'none'
  focus(): Promise<OpenPage>
}

interface WorkerEvent extends Event {
  waitUntil(work: Promise<unknown>): void
}

interface WorkerEvents {
  install: WorkerEvent
  activate: WorkerEvent
  message: MessageEvent & WorkerEvent
  fetch: WorkerEvent & { request: Request; respondWith(response: Promise<Response>): void }
  notificationclick: WorkerEvent & { notification: Notification; action: string }
}

export const worker = self as unknown as WorkerScope
