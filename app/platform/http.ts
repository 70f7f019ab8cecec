import { startIdleTimeout } from './wait'

type HttpFailureKind = 'connectTimeout' | 'sendTimeout' | 'receiveTimeout' | 'badResponse' | 'cancelled' | 'connectionError'

interface HttpResponse {
  status: number
  text: string
  /** The `Content-Length`: for HEAD requests, the size of the file. */
  size?: number
}

export class HttpError extends Error {
  constructor(
    readonly kind: HttpFailureKind,
    readonly response?: HttpResponse,
  ) {
    super(kind)
  }
}

interface Transfer {
  url: string
  headers?: Record<string, string>
  body?: string | FormData | Blob | ArrayBuffer
  /** Longest time without progress. The whole transfer may take longer. */
  timeoutMs?: number
  signal?: AbortSignal
}

export interface HttpRequest extends Transfer {
  method: string
  /** A null value adds the key without "=". */
  query?: Record<string, unknown>
  onSendProgress?: (sent: number, total: number) => void
}

export interface StreamHandlers {
  chunk(bytes: Uint8Array): void
  end(): void
  error(failure: HttpError): void
}

export function addQuery(url: string, query: Record<string, unknown> = {}): string {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined)
    .map(([key, value]) => encodeURIComponent(key) + (value === null ? '' : `=${encodeURIComponent(String(value))}`))
  return pairs.length ? `${url}${url.includes('?') ? '&' : '?'}${pairs.join('&')}` : url
}

function send({ method, url, query, headers = {}, body, timeoutMs = 15_000, onSendProgress, signal }: HttpRequest): Promise<HttpResponse> {
  return new Promise((resolve, reject) => {
    const xhr = new XMLHttpRequest()
    let phase: HttpFailureKind = body ? 'connectTimeout' : 'receiveTimeout'
    const cleanUp = () => {
      stop()
      signal?.removeEventListener('abort', cancel)
    }
    const fail = (failure: HttpError) => {
      cleanUp()
      reject(failure)
    }
    const abortWith = (kind: HttpFailureKind) => {
      fail(new HttpError(kind))
      xhr.abort()
    }
    const cancel = () => abortWith('cancelled')

    if (signal?.aborted) return reject(new HttpError('cancelled'))
    const { reportProgress, stop } = startIdleTimeout(timeoutMs, () => abortWith(phase))
    signal?.addEventListener('abort', cancel)
    xhr.open(method, addQuery(url, query))
    for (const [name, value] of Object.entries(headers)) xhr.setRequestHeader(name, value)
    xhr.onprogress = reportProgress
    xhr.onload = () => {
      cleanUp()
      const response = { status: xhr.status, text: xhr.responseText, size: Number(xhr.getResponseHeader('Content-Length')) }
      if (response.status >= 200 && response.status < 300) resolve(response)
      else reject(new HttpError('badResponse', response))
    }
    xhr.onerror = () => fail(new HttpError('connectionError'))
    if (body) {
      xhr.upload.onprogress = ({ loaded, total }) => {
        phase = 'sendTimeout'
        reportProgress()
        onSendProgress?.(loaded, total)
      }
      xhr.upload.onload = () => {
        phase = 'receiveTimeout'
        reportProgress()
      }
    }
    xhr.send(body)
  })
}

export const http = {
  send,

  /** Resolves to the HTTP status, or 0 without a response. */
  async head(url: string, timeoutMs = 2000): Promise<number> {
    const response = await fetch(url, { method: 'HEAD', cache: 'no-store', signal: AbortSignal.timeout(timeoutMs) }).catch(() => null)
    return response?.status ?? 0
  },

  /**
   * Whether the server of a page can be reached. Tries both its icon and the page, because either may redirect to a host that the
   * app's security policy forbids.
   */
  async isReachable(url: string): Promise<boolean> {
    const request = { method: 'HEAD', mode: 'no-cors', signal: AbortSignal.timeout(15_000) } as const
    const responds = (address: string | URL) =>
      fetch(address, request).then(
        // The status of other servers reads as 0. On the app's own server, a proxy responds with 502 or more if the back end is down.
        ({ status }) => status < 502,
        () => false,
      )
    const isOwnOrigin = new URL(url).origin === location.origin
    return (!isOwnOrigin && (await responds(new URL('/favicon.ico', url)))) || responds(url)
  },

  /** The browser may have cached an image in a way that scripts can't read. Then the image is loaded again. */
  async getBytes(url: string, timeoutMs = 60_000): Promise<Blob> {
    const signal = AbortSignal.timeout(timeoutMs)
    const response = await fetch(url, { signal }).catch(() => fetch(url, { signal, cache: 'reload' }))
    if (!response.ok) throw new HttpError('badResponse', { status: response.status, text: '' })
    return response.blob()
  },

  /** Posts a request and streams the response. */
  async stream({ url, headers, body, timeoutMs = 15_000, signal }: Transfer, { chunk, end, error }: StreamHandlers) {
    const stallController = new AbortController()
    const { reportProgress, stop } = startIdleTimeout(timeoutMs, () => stallController.abort())
    try {
      const anySignal = signal ? AbortSignal.any([signal, stallController.signal]) : stallController.signal
      const response = await fetch(url, { method: 'POST', headers, body, signal: anySignal })
      if (!response.ok) throw new HttpError('badResponse', { status: response.status, text: await response.text() })
      const reader = response.body!.getReader()
      for (let part = await reader.read(); !part.done; part = await reader.read()) {
        reportProgress()
        chunk(part.value)
      }
      end()
    } catch (failure) {
      const kind = signal?.aborted ? 'cancelled' : stallController.signal.aborted ? 'receiveTimeout' : 'connectionError'
      error(failure instanceof HttpError ? failure : new HttpError(kind))
    } finally {
      stop()
    }
  },
}
