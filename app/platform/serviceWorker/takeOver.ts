import { worker } from './scope'

// A newer build waits for the next start, unless the user has asked for it.
worker.addEventListener('message', ({ data }) => {
  if (data === 'takeOver') void worker.skipWaiting()
})
