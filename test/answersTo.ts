/** What the app still waits for. */
const underWay = new Set<{ path: string; hasEnded: Promise<unknown> }>()

const { open } = XMLHttpRequest.prototype
XMLHttpRequest.prototype.open = function (method: string, url: string | URL) {
  const hasEnded = new Promise((resolve) => this.addEventListener('loadend', resolve))
  const request = { path: new URL(url, location.href).pathname, hasEnded }
  underWay.add(request)
  void hasEnded.then(() => underWay.delete(request))
  open.call(this, method, url, true)
}

/** Until the app has the answers to all that it has sent to one path so far. */
export const answersTo = (path: string) =>
  Promise.all([...underWay].filter((request) => request.path === path).map(({ hasEnded }) => hasEnded))
