import { files } from '../files'
import { type HttpFailure, type HttpRequest, http } from '../http'
import { serverClock } from '../serverClock'
import { util } from '../util'
import { wait } from '../wait'

export interface BigFile {
  filePath: string
  endpoint: string
  accessKeyId: string
  accessKeySecret: string
  securityToken: string
  uploadToBucket: string
  uploadObjectkey: string
}

const megabyte = 1024 ** 2
const tries = 4
/** So long a slice may stand still. */
const silenceMs = 60_000

function toBase64(hex: string) {
  return btoa(String.fromCharCode(...hex.match(/../g)!.map((byte) => Number.parseInt(byte, 16))))
}

/** The bucket is part of the host, except where a host can have none before it. */
function bucketAddress({ endpoint, uploadToBucket }: BigFile) {
  const { protocol, host, hostname } = new URL(endpoint.includes('://') ? endpoint : `https://${endpoint}`)
  return /^(localhost|[\d.]+)$/.test(hostname) ? `${protocol}//${host}/${uploadToBucket}` : `${protocol}//${uploadToBucket}.${host}`
}

/** An address that carries its own right to be used for an hour. */
function signedAddress(file: BigFile, method: string, action: Record<string, string>, signedHeaders = '') {
  const expires = String(serverClock.seconds + 3600)
  const signedQuery = Object.entries({ ...action, 'security-token': file.securityToken })
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([name, value]) => (value ? `${name}=${value}` : name))
    .join('&')
  const resource = `/${file.uploadToBucket}/${file.uploadObjectkey}?${signedQuery}`
  const signature = toBase64(util.hmacSha1Hex(`${method}\n\n\n${expires}\n${signedHeaders}${resource}`, file.accessKeySecret))

  const key = file.uploadObjectkey.split('/').map(encodeURIComponent).join('/')
  const query = new URLSearchParams({
    ...action,
    'security-token': file.securityToken,
    OSSAccessKeyId: file.accessKeyId,
    Expires: expires,
    Signature: signature,
  })
  return `${bucketAddress(file)}/${key}?${query}`
}

/** Asks again after a break or a standstill, or when the storage is busy. */
async function send(address: () => string, request: Omit<HttpRequest, 'url'>): Promise<string> {
  for (let attempt = 1; ; attempt++) {
    try {
      return (await http.send({ timeoutMs: silenceMs, ...request, url: address() })).text
    } catch (failure) {
      const { answer } = failure as HttpFailure
      if (attempt === tries || request.signal?.aborted || (answer && answer.status < 500)) throw failure
    }
    await wait(500 * 2 ** attempt)
  }
}

/** Sends a file in slices, so that a break costs one slice; the storage puts them together. */
export async function upload(file: BigFile, onProgress?: (percent: number) => void, signal?: AbortSignal) {
  const content = await files.read(file.filePath)
  const started = await send(() => signedAddress(file, 'POST', { uploads: '' }), { method: 'POST', signal })
  const uploadId = /<UploadId>(.+?)<\/UploadId>/.exec(started)?.[1]
  if (!uploadId) throw new Error('The storage gave no upload id')

  const sliceSize = Math.max(5 * megabyte, Math.ceil(content.size / 9000)) // it takes 10,000 at most
  for (let start = 0, number = 1; start < content.size; start += sliceSize, number++) {
    const part = { partNumber: String(number), uploadId }
    await send(() => signedAddress(file, 'PUT', part), { method: 'PUT', body: content.slice(start, start + sliceSize, ''), signal })
    onProgress?.(Math.min(100, (100 * (start + sliceSize)) / content.size))
  }

  const all = 'x-oss-complete-all'
  await send(() => signedAddress(file, 'POST', { uploadId }, `${all}:yes\n`), { method: 'POST', headers: { [all]: 'yes' }, signal })
}
