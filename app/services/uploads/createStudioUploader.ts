/*
 * Uploads one file per call: requests credentials for `resourceType`, signs a PUT under a new
 * random name, and sets `file.url` once the storage answers 200. The uploader returns null on
 * success and an error text for a refusal. If reading or sending throws, the error reaches the
 * caller.
 */
import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { files } from '../../platform/files'
import { http } from '../../platform/http'
import { util } from '../../platform/util'
import { OssEntity } from '../../records/files'
import { fileTypes } from './Attachment'
import { signRequest } from './signRequest'
import type { Uploader } from './uploadRemaining'

const stallTimeoutMs = 60_000
const formats: Record<number, { ending: string; type: string }> = {
  [fileTypes.voice]: { ending: 'mp3', type: 'audio/mp3' },
  [fileTypes.video]: { ending: 'mp4', type: 'video/mp4' },
}
const imageFormat = { ending: 'jpg', type: 'image/jpeg' }

/** Returns a function that uploads audio, videos or images to the studio's storage, with credentials for this type of file. */
export const createStudioUploader =
  (resourceType: number): Uploader =>
  async (file, { signal, onSendProgress }) => {
    const options = { method: 'post', params: { resourceType }, signal } as const
    const { result: credentials } = await QLYNetwork.request(OssEntity, '/appapi/humanCommon/ossAuthorization', options)
    if (!credentials?.domainPath) return '系统发生异常，请重新上传'
    // Type 3 gives mp3 and type 4 mp4. A null type becomes 0, which has no entry, so it is sent as
    // a JPEG, like the other types.
    const { ending, type } = formats[file.type ?? 0] ?? imageFormat
    const objectName = `${util.uuidV4().replaceAll('-', '')}.${ending}`
    const token = credentials.tempToken ?? ''
    const { status } = await http.send({
      method: 'PUT',
      url: credentials.domainPath + objectName,
      headers: {
        'Content-Type': type,
        Authorization: signRequest(credentials, { 'x-cos-security-token': token, Host: credentials.domain ?? '' }, objectName),
        'x-cos-security-token': token,
      },
      body: await files.read(file.path),
      timeoutMs: stallTimeoutMs,
      signal,
      onSendProgress,
    })
    if (status !== 200) return '上传失败'
    // The stored URL is built from `path`, while the upload went to `domainPath`.
    file.url = (credentials.path ?? '') + objectName
    return null
  }
