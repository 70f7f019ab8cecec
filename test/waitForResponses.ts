/** The app's requests without a response so far. */
const pendingRequests = new Set<{ path: string; ended: Promise<unknown> }>()

const { open } = XMLHttpRequest.prototype
XMLHttpRequest.prototype.open = function (method: string, url: string | URL) {
  const ended = new Promise((resolve) => this.addEventListener('loadend', resolve))
  const request = { path: new URL(url, location.href).pathname, ended }
  pendingRequests.add(request)
  void ended.then(() => pendingRequests.delete(request))
  open.call(this, method, url, true)
}

/** Resolves when all requests sent to a path so far have ended. */
export const waitForResponses = (path: string) =>
  Promise.all([...pendingRequests].filter((request) => request.path === path).map(({ ended }) => ended))
