import { worker } from './scope'

// A newer build waits until all windows of the app are closed. With this message, it takes over at once.
worker.addEventListener('message', ({ data }) => {
  if (data === 'takeOver') void worker.skipWaiting()
})
