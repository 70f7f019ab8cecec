import { files } from '../files'
import { type HttpError, type HttpRequest, http } from '../http'
import { serverClock } from '../serverClock'
import { util } from '../util'

export interface BigFile {
  filePath: string
  endpoint: string
  accessKeyId: string
  accessKeySecret: string
  securityToken: string
  uploadToBucket: string
  uploadObjectkey: string
}

/** The progress of an upload. `upload` updates it, and resumes from it after an interruption. */
export interface UploadState {
  /** The storage's id for the upload, or '' if none has begun. */
  uploadId: string
  sentSlices: number
  /** Whether the storage has the whole file. */
  isStored: boolean
  percent: number
}

export const notStarted = (): UploadState => ({ uploadId: '', sentSlices: 0, isStored: false, percent: 0 })

/** Don't change this size: uploads resume after an update of the app, and slices of another size would damage the file. */
const minSliceSize = 2 * 1024 ** 2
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
function signedAddress(file: BigFile, method: string, action: Record<string, string>, headers: Record<string, string>) {
  const expires = String(serverClock.seconds + 3600)
  const signedQuery = Object.entries({ ...action, 'security-token': file.securityToken })
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([name, value]) => (value ? `${name}=${value}` : name))
    .join('&')
  const signedHeaders = Object.entries(headers).map(([name, value]) => `${name}:${value}\n`)
  const resource = `/${file.uploadToBucket}/${file.uploadObjectkey}?${signedQuery}`
  const signature = toBase64(util.hmacSha1Hex(`${method}\n\n\n${expires}\n${signedHeaders.join('')}${resource}`, file.accessKeySecret))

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

/** Sends a request about one file to the storage. */
const send = (file: BigFile, method: string, action: Record<string, string>, request: Partial<HttpRequest>) =>
  http.send({ method, url: signedAddress(file, method, action, request.headers ?? {}), timeoutMs: maxStallMs, ...request })

/**
 * Uploads a file in slices, which the storage joins. Rejects at the first failure. Another call with the same `state` does only
 * what is missing.
 */
export async function upload(file: BigFile, state: UploadState, signal?: AbortSignal): Promise<void> {
  if (state.isStored) return
  const content = await files.read(file.filePath)
  const isWhole = async () => (await storedSize(file, signal)) === content.size
  try {
    state.uploadId ||= await begin(file, signal)
    const wasSliceMissing = await sendSlices(file, content, state, signal)
    // If no slice was missing, an earlier call may have completed the upload, and only its response was lost.
    if (wasSliceMissing || !(await isWhole()))
      await send(file, 'POST', { uploadId: state.uploadId }, { headers: { 'x-oss-complete-all': 'yes' }, signal })
  } catch (failure) {
    if (statusOf(failure) !== 404) throw failure
    // The upload is deleted or already complete. The latter happens if a response is lost and the browser repeats the request.
    if (!(await isWhole())) {
      Object.assign(state, notStarted())
      throw failure
    }
  }
  state.isStored = true
}

const statusOf = (failure: unknown) => (failure as HttpError).response?.status

async function begin(file: BigFile, signal?: AbortSignal): Promise<string> {
  const { text } = await send(file, 'POST', { uploads: '' }, { signal })
  const uploadId = /<UploadId>(.+?)<\/UploadId>/.exec(text)?.[1]
  if (!uploadId) throw new Error('The storage gave no upload id')
  return uploadId
}

/** Resolves to whether any slice was missing. */
async function sendSlices(file: BigFile, content: File, state: UploadState, signal?: AbortSignal): Promise<boolean> {
  const { sentSlices } = state
  const sliceSize = Math.max(minSliceSize, Math.ceil(content.size / 9000)) // the storage accepts at most 10,000 slices
  const updatePercent = (sentBytes: number) => {
    state.percent = (100 * Math.min(sentBytes, content.size)) / content.size
  }
  for (let start = state.sentSlices * sliceSize; start < content.size; start += sliceSize) {
    updatePercent(start)
    const part = { partNumber: String(state.sentSlices + 1), uploadId: state.uploadId }
    const onSendProgress = (sentBytes: number) => updatePercent(start + sentBytes)
    await send(file, 'PUT', part, { body: content.slice(start, start + sliceSize, ''), onSendProgress, signal })
    state.sentSlices++
  }
  state.percent = 100
  return state.sentSlices > sentSlices
}

/** Resolves to undefined if the storage doesn't have the file, or doesn't allow the request. */
async function storedSize(file: BigFile, signal?: AbortSignal): Promise<number | undefined> {
  try {
    return (await send(file, 'HEAD', {}, { signal })).size
  } catch (failure) {
    if ((statusOf(failure) ?? 500) >= 500) throw failure
  }
}
