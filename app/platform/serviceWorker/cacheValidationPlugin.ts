import { type addPlugins, getCacheKeyForURL } from 'workbox-precaching'

const contentTypes: Record<string, RegExp> = { js: /javascript/, css: /css/, html: /html/ }

/** Whether a response has the right type. Some servers respond to missing files with the app's page. */
function isValid({ url }: Request, response: Response): boolean {
  const extension = new URL(url).pathname.split('.').at(-1)!
  return response.ok && (contentTypes[extension] ?? /^(?!text\/html)/).test(response.headers.get('Content-Type') ?? '')
}

/** Bypasses the browser's own cache, which may keep a wrong response forever. */
const fetchUncached = ({ url }: Request) => fetch(url, { cache: 'reload' })

/** Whether the page is from this build. During a deployment it may still be from another one. */
async function isFromThisBuild(page: Response): Promise<boolean> {
  const [, importMap] = (await page.text()).match(/<script type="importmap">(.*?)<\/script>/) ?? []
  return importMap !== undefined && Object.values<string>(JSON.parse(importMap).imports).every(getCacheKeyForURL)
}

/** Workbox plugin that caches a build only if all of its files are valid. */
export const cacheValidationPlugin: Parameters<typeof addPlugins>[0][number] = {
  /** Replaces a cached file that is invalid, or requested with `reload` after a failed start. If loading fails, valid files are kept. */
  async cachedResponseWillBeUsed({ cacheName, request, cachedResponse, event }) {
    const hasFailed = (event as { request?: Request }).request?.cache === 'reload'
    const validResponse = cachedResponse && isValid(request, cachedResponse) ? cachedResponse : null
    if (!cachedResponse || (validResponse && !hasFailed)) return validResponse
    const newResponse = await fetchUncached(request).catch(() => null)
    if (!newResponse || !isValid(request, newResponse)) return validResponse
    await (await caches.open(cacheName)).put(request, newResponse.clone())
    return newResponse
  },

  fetchDidSucceed: async ({ request, response }) => (isValid(request, response) ? response : fetchUncached(request)),

  cacheWillUpdate: async ({ request, response }) =>
    isValid(request, response) && (!request.url.endsWith('.html') || (await isFromThisBuild(response.clone()))) ? response : null,
}
