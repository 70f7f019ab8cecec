// MSW's worker asks the page about every request. Scripts bypass it, so that pages load faster.
self.addEventListener('fetch', (event) => {
  if (event.request.destination === 'script') event.stopImmediatePropagation()
})
importScripts('msw/mockServiceWorker.js')
