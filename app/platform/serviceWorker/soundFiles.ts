import { type addPlugins, getCacheKeyForURL } from 'workbox-precaching'

const kinds: Record<string, RegExp> = { js: /javascript/, css: /css/, html: /html/ }

/** A server may answer what it lacks with the app's page. A browser runs no script that came so, however often it starts. */
function isSound({ url }: Request, answer: Response): boolean {
  const ending = new URL(url).pathname.split('.').at(-1)!
  return answer.ok && (kinds[ending] ?? /^(?!text\/html)/).test(answer.headers.get('Content-Type') ?? '')
}

/** Past what the browser itself has kept, for ever perhaps. */
const fetchAnew = ({ url }: Request) => fetch(url, { cache: 'reload' })

/** While a build is being put up, its page may still be that of another one. */
async function belongsHere(page: Response): Promise<boolean> {
  const [, map] = (await page.text()).match(/<script type="importmap">(.*?)<\/script>/) ?? []
  return map !== undefined && Object.values<string>(JSON.parse(map).imports).every(getCacheKeyForURL)
}

/** Lets the phone keep a build only as a whole. */
export const soundFiles: Parameters<typeof addPlugins>[0][number] = {
  /** What can't be right, or has just failed at a start, is replaced. It stays until the new file is there. */
  async cachedResponseWillBeUsed({ cacheName, request, cachedResponse, event }) {
    const hasFailed = (event as { request?: Request }).request?.cache === 'reload'
    const kept = cachedResponse && isSound(request, cachedResponse) ? cachedResponse : null
    if (!cachedResponse || (kept && !hasFailed)) return kept
    const anew = await fetchAnew(request).catch(() => null)
    if (!anew || !isSound(request, anew)) return kept
    await (await caches.open(cacheName)).put(request, anew.clone())
    return anew
  },

  fetchDidSucceed: async ({ request, response }) => (isSound(request, response) ? response : fetchAnew(request)),

  cacheWillUpdate: async ({ request, response }) =>
    isSound(request, response) && (!request.url.endsWith('.html') || (await belongsHere(response.clone()))) ? response : null,
}
