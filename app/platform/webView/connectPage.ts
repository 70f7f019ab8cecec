/** What the app tells a page. */
export type ToPage = { userAgent: string } | { call: string; text: string } | { clearLocalStorage: true }

/** What a page tells the app. */
export type FromPage = { channel: string; text: string } | { page: { url: string; canGoBack: boolean; isLoading: boolean } }

interface Connection {
  /** The app's origin. Whoever else frames the page hears nothing from it, and is not obeyed. */
  app: string
  /** What the page may ask of the app. */
  channels: string[]
  /** The page's own functions that the app may call, by their global names. */
  functions: string[]
}

/**
 * Runs in the platform's own pages, before their scripts, and gives them what they know from the app's web view: the
 * channels as objects with `postMessage`, and the app's text as user agent. It uses nothing from around it, so that a
 * page can hold its text: `<script>(${connectPage})({"app":"https://…","channels":["backFlutter"],"functions":[]})</script>`.
 */
export function connectPage({ app, channels, functions }: Connection) {
  const tell = (message: FromPage) => window.parent.postMessage(message, app)
  const tellPlace = () =>
    tell({ page: { url: location.href, canGoBack: navigation.canGoBack, isLoading: document.readyState !== 'complete' } })
  const names = window as unknown as Record<string, unknown>

  for (const channel of channels) names[channel] = { postMessage: (text: unknown) => tell({ channel, text: String(text) }) }
  window.addEventListener('message', ({ origin, data }: MessageEvent<ToPage>) => {
    if (origin !== app) return
    if ('userAgent' in data) {
      Object.defineProperty(navigator, 'userAgent', { value: data.userAgent, configurable: true })
      window.dispatchEvent(new Event('useragentchange'))
    } else if ('call' in data) {
      const called = functions.includes(data.call) && names[data.call]
      if (typeof called === 'function') called(data.text)
    } else if ('clearLocalStorage' in data) localStorage.clear()
  })
  navigation.addEventListener('currententrychange', tellPlace)
  tellPlace()
  window.addEventListener('load', () => setTimeout(tellPlace)) // the first word may have passed for that of the page before
}
