// MSW's worker asks the page about every request. The app's own code goes by it, so that pages load as fast as they can.
self.addEventListener('fetch', (event) => {
  if (event.request.destination === 'script') event.stopImmediatePropagation()
})
importScripts('msw/mockServiceWorker.js')
