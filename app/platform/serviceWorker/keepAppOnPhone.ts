/** The app itself, so that it opens without a line. */
export const keepAppOnPhone = () => navigator.serviceWorker?.register('/serviceWorker.js')
