type HttpFailureKind = 'connectTimeout' | 'sendTimeout' | 'receiveTimeout' | 'badResponse' | 'cancelled' | 'connectionError'

interface HttpAnswer {
  status: number
  statusMessage: string
  text: string
}

export class HttpFailure extends Error {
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
  /** How long nothing may move. A transfer may take as long as it moves. */
  timeoutMs?: number
  signal?: AbortSignal
}

interface HttpRequest extends Transfer {
  method: string
  /** A null gives the bare key. */
  query?: Record<string, unknown>
  onSendProgress?: (sent: number, total: number) => void
}

export interface StreamHandlers {
  chunk(bytes: Uint8Array): void
  end(): void
  error(failure: HttpFailure): void
}

export function addressOf(url: string, query: Record<string, unknown> = {}): string {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined)
    .map(([key, value]) => encodeURIComponent(key) + (value === null ? '' : `=${encodeURIComponent(String(value))}`))
  return pairs.length ? `${url}${url.includes('?') ? '&' : '?'}${pairs.join('&')}` : url
}

function send({ method, url, query, headers = {}, body, timeoutMs = 15_000, onSendProgress, signal }: HttpRequest): Promise<HttpAnswer> {
  return new Promise((resolve, reject) => {
    const transfer = new XMLHttpRequest()
    let phase: HttpFailureKind = body ? 'connectTimeout' : 'receiveTimeout'
    let timer = 0
    const end = () => {
      clearTimeout(timer)
      signal?.removeEventListener('abort', cancel)
    }
    const fail = (failure: HttpFailure) => {
      end()
      reject(failure)
    }
    const moved = () => {
      clearTimeout(timer)
      timer = window.setTimeout(() => {
        fail(new HttpFailure(phase))
        transfer.abort()
      }, timeoutMs)
    }
    const cancel = () => {
      fail(new HttpFailure('cancelled'))
      transfer.abort()
    }

    if (signal?.aborted) return reject(new HttpFailure('cancelled'))
    signal?.addEventListener('abort', cancel)
    transfer.open(method, addressOf(url, query))
    for (const [name, value] of Object.entries(headers)) transfer.setRequestHeader(name, value)
    transfer.onprogress = moved
    transfer.onload = () => {
      end()
      const answer = { status: transfer.status, statusMessage: transfer.statusText, text: transfer.responseText }
      if (answer.status >= 200 && answer.status < 300) resolve(answer)
      else reject(new HttpFailure('badResponse', answer))
    }
    transfer.onerror = () => fail(new HttpFailure('connectionError'))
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
    moved()
    transfer.send(body)
  })
}

export const http = {
  send,

  /** The status that an address answers with; 0 when it does not answer. */
  async head(url: string, timeoutMs = 2000): Promise<number> {
    const answer = await fetch(url, { method: 'HEAD', cache: 'no-store', signal: AbortSignal.timeout(timeoutMs) }).catch(() => null)
    return answer?.status ?? 0
  },

  /** Of a picture that was shown the browser may keep a copy that no script gets. It is then fetched anew. */
  async getBytes(url: string, timeoutMs = 60_000): Promise<Blob> {
    const signal = AbortSignal.timeout(timeoutMs)
    const answer = await fetch(url, { signal }).catch(() => fetch(url, { signal, cache: 'reload' }))
    if (!answer.ok) throw new HttpFailure('badResponse', { status: answer.status, statusMessage: answer.statusText, text: '' })
    return answer.blob()
  },

  /** Posts, and hands over the answer piece by piece as it arrives. */
  async stream({ url, headers, body, timeoutMs = 15_000, signal }: Transfer, { chunk, end, error }: StreamHandlers) {
    const silence = new AbortController()
    let timer = 0
    const moved = () => {
      clearTimeout(timer)
      timer = window.setTimeout(() => silence.abort(), timeoutMs)
    }
    moved()
    try {
      const isOver = signal ? AbortSignal.any([signal, silence.signal]) : silence.signal
      const answer = await fetch(url, { method: 'POST', headers, body, signal: isOver })
      if (!answer.ok)
        throw new HttpFailure('badResponse', { status: answer.status, statusMessage: answer.statusText, text: await answer.text() })
      const reader = answer.body!.getReader()
      for (let part = await reader.read(); !part.done; part = await reader.read()) {
        moved()
        chunk(part.value)
      }
      end()
    } catch (failure) {
      const kind = signal?.aborted ? 'cancelled' : silence.signal.aborted ? 'receiveTimeout' : 'connectionError'
      error(failure instanceof HttpFailure ? failure : new HttpFailure(kind))
    } finally {
      clearTimeout(timer)
    }
  },
}
