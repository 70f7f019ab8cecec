/** What the app tells a page. */
export type ToPage = { userAgent: string } | { call: string; text: string } | { clearLocalStorage: true }

/** What a page tells the app. */
export type FromPage = { channel: string; text: string } | { page: { url: string; canGoBack: boolean; isLoading: boolean } }

/**
 * Runs in the platform's own pages, before their scripts, and gives them what they know from the app's web view: the
 * channels as objects with `postMessage`, and the app's text as user agent. It uses nothing from around it, so that a
 * page can hold its text: `<script>(${connectPage})(["backFlutter"])</script>`.
 */
export function connectPage(channels: string[]) {
  const tell = (message: FromPage) => window.parent.postMessage(message, '*')
  const tellPlace = () =>
    tell({ page: { url: location.href, canGoBack: navigation.canGoBack, isLoading: document.readyState !== 'complete' } })
  const names = window as unknown as Record<string, unknown>

  for (const channel of channels) names[channel] = { postMessage: (text: unknown) => tell({ channel, text: String(text) }) }
  window.addEventListener('message', ({ source, data }: MessageEvent<ToPage>) => {
    if (source !== window.parent) return
    if ('userAgent' in data) {
      Object.defineProperty(navigator, 'userAgent', { value: data.userAgent, configurable: true })
      window.dispatchEvent(new Event('useragentchange'))
    } else if ('call' in data) {
      const called = names[data.call]
      if (typeof called === 'function') called(data.text)
    } else if ('clearLocalStorage' in data) localStorage.clear()
  })
  navigation.addEventListener('currententrychange', tellPlace)
  tellPlace()
}
