import { files } from '../files'
import { type HttpError, type HttpRequest, http } from '../http'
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
const maxAttempts = 4
/** Longest time without progress. */
const maxStallMs = 60_000

function toBase64(hex: string) {
  return btoa(String.fromCharCode(...hex.match(/../g)!.map((byte) => Number.parseInt(byte, 16))))
}

/** The bucket is a subdomain of the host, except for localhost and IP addresses, where it is the first part of the path. */
function bucketAddress({ endpoint, uploadToBucket }: BigFile) {
  const { protocol, host, hostname } = new URL(endpoint.includes('://') ? endpoint : `https://${endpoint}`)
  return /^(localhost|[\d.]+)$/.test(hostname) ? `${protocol}//${host}/${uploadToBucket}` : `${protocol}//${uploadToBucket}.${host}`
}

/** A URL with a signature that is valid for an hour. */
function signedAddress(file: BigFile, method: string, action: Record<string, string>, signedHeaders = '') {
  const expires = String(serverClock.seconds + 3600)
  const signedQuery = Object.entries({ ...action, 'security-token': file.securityToken })
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([name, value]) => (value ? `${name}=${value}` : name))
    .join('&')
  const resource = `/${file.uploadToBucket}/${file.uploadObjectkey}?${signedQuery}`
  const signature = toBase64(util.hmacSha1Hex(`${method}\n\n\n${expires}\n${signedHeaders}${resource}`, file.accessKeySecret))

  const encodedKey = file.uploadObjectkey.split('/').map(encodeURIComponent).join('/')
  const query = new URLSearchParams({
    ...action,
    'security-token': file.securityToken,
    OSSAccessKeyId: file.accessKeyId,
    Expires: expires,
    Signature: signature,
  })
  return `${bucketAddress(file)}/${encodedKey}?${query}`
}

/** Retries if the connection fails or stalls, or the storage returns a server error. */
async function send(address: () => string, request: Omit<HttpRequest, 'url'>): Promise<string> {
  for (let attempt = 1; ; attempt++) {
    try {
      return (await http.send({ timeoutMs: maxStallMs, ...request, url: address() })).text
    } catch (failure) {
      const { response } = failure as HttpError
      if (attempt === maxAttempts || request.signal?.aborted || (response && response.status < 500)) throw failure
    }
    await wait(500 * 2 ** attempt)
  }
}

/** Uploads a file in slices, so that after an interruption only one slice is repeated. The storage joins them. */
export async function upload(file: BigFile, onProgress?: (percent: number) => void, signal?: AbortSignal) {
  const content = await files.read(file.filePath)
  const startResponse = await send(() => signedAddress(file, 'POST', { uploads: '' }), { method: 'POST', signal })
  const uploadId = /<UploadId>(.+?)<\/UploadId>/.exec(startResponse)?.[1]
  if (!uploadId) throw new Error('The storage gave no upload id')

  const sliceSize = Math.max(5 * megabyte, Math.ceil(content.size / 9000)) // the storage accepts at most 10,000 slices
  for (let start = 0, number = 1; start < content.size; start += sliceSize, number++) {
    const part = { partNumber: String(number), uploadId }
    await send(() => signedAddress(file, 'PUT', part), { method: 'PUT', body: content.slice(start, start + sliceSize, ''), signal })
    onProgress?.(Math.min(100, (100 * (start + sliceSize)) / content.size))
  }

  const completeHeader = 'x-oss-complete-all'
  await send(() => signedAddress(file, 'POST', { uploadId }, `${completeHeader}:yes\n`), {
    method: 'POST',
    headers: { [completeHeader]: 'yes' },
    signal,
  })
}
