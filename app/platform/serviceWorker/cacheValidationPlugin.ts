import { type addPlugins, getCacheKeyForURL } from 'workbox-precaching'

const kinds: Record<string, RegExp> = { js: /javascript/, css: /css/, html: /html/ }

/** Whether a response has the right type. Some servers respond to missing files with the app's page. */
function isValid({ url }: Request, answer: Response): boolean {
  const ending = new URL(url).pathname.split('.').at(-1)!
  return answer.ok && (kinds[ending] ?? /^(?!text\/html)/).test(answer.headers.get('Content-Type') ?? '')
}

/** Bypasses the browser's own cache, which may keep a wrong response forever. */
const fetchUncached = ({ url }: Request) => fetch(url, { cache: 'reload' })

/** Whether the page is from this build. During a deployment it may still be from another one. */
async function belongsHere(page: Response): Promise<boolean> {
  const [, map] = (await page.text()).match(/<script type="importmap">(.*?)<\/script>/) ?? []
  return map !== undefined && Object.values<string>(JSON.parse(map).imports).every(getCacheKeyForURL)
}

/** Workbox plugin that caches a build only if all of its files are valid. */
export const cacheValidationPlugin: Parameters<typeof addPlugins>[0][number] = {
  /** Replaces a cached file that is invalid, or requested with `reload` after a failed start. If loading fails, valid files are kept. */
  async cachedResponseWillBeUsed({ cacheName, request, cachedResponse, event }) {
    const hasFailed = (event as { request?: Request }).request?.cache === 'reload'
    const kept = cachedResponse && isValid(request, cachedResponse) ? cachedResponse : null
    if (!cachedResponse || (kept && !hasFailed)) return kept
    const fresh = await fetchUncached(request).catch(() => null)
    if (!fresh || !isValid(request, fresh)) return kept
    await (await caches.open(cacheName)).put(request, fresh.clone())
    return fresh
  },

  fetchDidSucceed: async ({ request, response }) => (isValid(request, response) ? response : fetchUncached(request)),

  cacheWillUpdate: async ({ request, response }) =>
    isValid(request, response) && (!request.url.endsWith('.html') || (await belongsHere(response.clone()))) ? response : null,
}
