import { lifecycle } from '../app'

/** The app itself, so that it opens without a line. While it stays open, it asks for a newer build whenever it comes back to the front. */
export async function keepAppOnPhone() {
  const registration = await navigator.serviceWorker?.register('/serviceWorker.js')
  lifecycle.on((state) => state === 'resumed' && void registration?.update().catch(() => {}))
}
