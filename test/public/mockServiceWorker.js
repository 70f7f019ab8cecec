// MSW's worker passes every request to the page. Requests for scripts skip the worker, so that pages load faster.
self.addEventListener('fetch', (event) => {
  if (event.request.destination === 'script') event.stopImmediatePropagation()
})
importScripts('msw/mockServiceWorker.js')
