import { startIdleTimeout } from './wait'

type HttpFailureKind = 'connectTimeout' | 'sendTimeout' | 'receiveTimeout' | 'badResponse' | 'cancelled' | 'connectionError'

interface HttpAnswer {
  status: number
  text: string
}

export class HttpError extends Error {
  constructor(
    readonly kind: HttpFailureKind,
    readonly answer?: HttpAnswer,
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

function send({ method, url, query, headers = {}, body, timeoutMs = 15_000, onSendProgress, signal }: HttpRequest): Promise<HttpAnswer> {
  return new Promise((resolve, reject) => {
    const transfer = new XMLHttpRequest()
    let phase: HttpFailureKind = body ? 'connectTimeout' : 'receiveTimeout'
    const end = () => {
      stop()
      signal?.removeEventListener('abort', cancel)
    }
    const fail = (failure: HttpError) => {
      end()
      reject(failure)
    }
    const breakOff = (kind: HttpFailureKind) => {
      fail(new HttpError(kind))
      transfer.abort()
    }
    const cancel = () => breakOff('cancelled')

    if (signal?.aborted) return reject(new HttpError('cancelled'))
    const { moved, stop } = startIdleTimeout(timeoutMs, () => breakOff(phase))
    signal?.addEventListener('abort', cancel)
    transfer.open(method, addQuery(url, query))
    for (const [name, value] of Object.entries(headers)) transfer.setRequestHeader(name, value)
    transfer.onprogress = moved
    transfer.onload = () => {
      end()
      const answer = { status: transfer.status, text: transfer.responseText }
      if (answer.status >= 200 && answer.status < 300) resolve(answer)
      else reject(new HttpError('badResponse', answer))
    }
    transfer.onerror = () => fail(new HttpError('connectionError'))
    if (body) {
      transfer.upload.onprogress = ({ loaded, total }) => {
        phase = 'sendTimeout'
        moved()
        onSendProgress?.(loaded, total)
      }
      transfer.upload.onload = () => {
        phase = 'receiveTimeout'
        moved()
      }
    }
    transfer.send(body)
  })
}

export const http = {
  send,

  /** Resolves to the HTTP status, or 0 without a response. */
  async head(url: string, timeoutMs = 2000): Promise<number> {
    const answer = await fetch(url, { method: 'HEAD', cache: 'no-store', signal: AbortSignal.timeout(timeoutMs) }).catch(() => null)
    return answer?.status ?? 0
  },

  /**
   * Whether the server of a page can be reached. Tries both its icon and the page, because either may redirect to a host that the
   * app's security policy forbids. At the app's own address the status can be read, too: a proxy responds with 502 or more if the
   * server behind it is down.
   */
  async isThere(url: string): Promise<boolean> {
    const request = { method: 'HEAD', mode: 'no-cors', signal: AbortSignal.timeout(15_000) } as const
    const answers = (address: string | URL) =>
      fetch(address, request).then(
        ({ status }) => status < 502,
        () => false,
      )
    const isOwn = new URL(url).origin === location.origin
    return (!isOwn && (await answers(new URL('/favicon.ico', url)))) || answers(url)
  },

  /** The browser may have cached an image in a way that scripts can't read. Then the image is loaded again. */
  async getBytes(url: string, timeoutMs = 60_000): Promise<Blob> {
    const signal = AbortSignal.timeout(timeoutMs)
    const answer = await fetch(url, { signal }).catch(() => fetch(url, { signal, cache: 'reload' }))
    if (!answer.ok) throw new HttpError('badResponse', { status: answer.status, text: '' })
    return answer.blob()
  },

  /** Posts a request and streams the response. */
  async stream({ url, headers, body, timeoutMs = 15_000, signal }: Transfer, { chunk, end, error }: StreamHandlers) {
    const stall = new AbortController()
    const { moved, stop } = startIdleTimeout(timeoutMs, () => stall.abort())
    try {
      const anySignal = signal ? AbortSignal.any([signal, stall.signal]) : stall.signal
      const answer = await fetch(url, { method: 'POST', headers, body, signal: anySignal })
      if (!answer.ok) throw new HttpError('badResponse', { status: answer.status, text: await answer.text() })
      const reader = answer.body!.getReader()
      for (let part = await reader.read(); !part.done; part = await reader.read()) {
        moved()
        chunk(part.value)
      }
      end()
    } catch (failure) {
      const kind = signal?.aborted ? 'cancelled' : stall.signal.aborted ? 'receiveTimeout' : 'connectionError'
      error(failure instanceof HttpError ? failure : new HttpError(kind))
    } finally {
      stop()
    }
  },
}
