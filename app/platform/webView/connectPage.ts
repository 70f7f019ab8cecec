/** Messages from the app to a page. */
export type AppMessage = { userAgent: string } | { call: string; text: string } | { clearLocalStorage: true }

/** Messages from a page to the app. */
export type PageMessage = { channel: string; text: string } | { page: { url: string; canGoBack: boolean; isLoading: boolean } }

interface Connection {
  /** The app's origin. If another site embeds the page, the page exchanges no messages with it. */
  app: string
  /** The names of the objects with which the page calls the app. */
  channels: string[]
  /** The names of the page's global functions that the app may call. */
  functions: string[]
}

/**
 * Runs in the company's own pages, before their scripts, and gives them what a native web view would: the channels as objects
 * with `postMessage`, and the app's text as user agent. It must use nothing outside this function, because pages include its
 * source: `<script>(${connectPage})({"app":"https://…","channels":["backFlutter"],"functions":[]})</script>`.
 */
export function connectPage({ app, channels, functions }: Connection) {
  const send = (message: PageMessage) => window.parent.postMessage(message, app)
  const sendLocation = () =>
    send({ page: { url: location.href, canGoBack: navigation.canGoBack, isLoading: document.readyState !== 'complete' } })
  const globals = window as unknown as Record<string, unknown>

  for (const channel of channels) globals[channel] = { postMessage: (text: unknown) => send({ channel, text: String(text) }) }
  window.addEventListener('message', ({ origin, data }: MessageEvent<AppMessage>) => {
    if (origin !== app) return
    if ('userAgent' in data) {
      Object.defineProperty(navigator, 'userAgent', { value: data.userAgent, configurable: true })
      window.dispatchEvent(new Event('useragentchange'))
    } else if ('call' in data) {
      const calledFunction = functions.includes(data.call) && globals[data.call]
      if (typeof calledFunction === 'function') calledFunction(data.text)
    } else if ('clearLocalStorage' in data) localStorage.clear()
  })
  navigation.addEventListener('currententrychange', sendLocation)
  sendLocation()
  window.addEventListener('load', () => setTimeout(sendLocation)) // the app may have ascribed the first message to the previous page
}
