import { lifecycleChanged } from '../app'

/** Caches the app, so that it starts offline. Looks for a newer build whenever the app returns to the foreground. */
export async function registerServiceWorker() {
  const registration = await navigator.serviceWorker?.register('/serviceWorker.js')
  lifecycleChanged.on((state) => state === 'resumed' && void registration?.update().catch(() => {}))
}
