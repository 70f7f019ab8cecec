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

interface HttpRequest {
  method: string
  url: string
  /** A null gives the bare key. */
  query?: Record<string, unknown>
  headers?: Record<string, string>
  body?: string | FormData | Blob | ArrayBuffer
  /** How long nothing may move. A transfer may take as long as it moves. */
  timeoutMs?: number
  onSendProgress?: (sent: number, total: number) => void
  signal?: AbortSignal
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

  async getBytes(url: string, timeoutMs = 60_000): Promise<Uint8Array> {
    const answer = await fetch(url, { signal: AbortSignal.timeout(timeoutMs) })
    if (!answer.ok) throw new HttpFailure('badResponse', { status: answer.status, statusMessage: answer.statusText, text: '' })
    return new Uint8Array(await answer.arrayBuffer())
  },

  /** Posts, and hands over the answer piece by piece as it arrives. */
  async stream(
    { url, headers, body, signal }: { url: string; headers?: Record<string, string>; body?: string; signal?: AbortSignal },
    { chunk, end, error }: { chunk(bytes: Uint8Array): void; end(): void; error(failure: unknown): void },
  ) {
    try {
      const answer = await fetch(url, { method: 'POST', headers, body, signal })
      if (!answer.ok)
        throw new HttpFailure('badResponse', { status: answer.status, statusMessage: answer.statusText, text: await answer.text() })
      const reader = answer.body!.getReader()
      for (let part = await reader.read(); !part.done; part = await reader.read()) chunk(part.value)
      end()
    } catch (failure) {
      error(signal?.aborted ? new HttpFailure('cancelled') : failure)
    }
  },
}
