import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { files } from '../../platform/files'
import { http } from '../../platform/http'
import { util } from '../../platform/util'
import { OssEntity } from '../../records/files'
import { fileTypes } from './Attachment'
import { signRequest } from './signRequest'
import type { Uploader } from './uploadMissing'

const standStillMs = 60_000
const kinds: Record<number, { ending: string; type: string }> = {
  [fileTypes.voice]: { ending: 'mp3', type: 'audio/mp3' },
  [fileTypes.video]: { ending: 'mp4', type: 'video/mp4' },
}
const picture = { ending: 'jpg', type: 'image/jpeg' }

/** Returns a function that uploads audio, videos or images to the studio's storage, with credentials for this type of file. */
export const createStudioUploader =
  (resourceType: number): Uploader =>
  async (file, { signal, onSendProgress }) => {
    const options = { method: 'post', params: { resourceType }, signal } as const
    const { result: grant } = await QLYNetwork.request(OssEntity, '/appapi/humanCommon/ossAuthorization', options)
    if (!grant?.domainPath) return '系统发生异常，请重新上传'
    const { ending, type } = kinds[file.type ?? 0] ?? picture
    const objectName = `${util.uuidV4().replaceAll('-', '')}.${ending}`
    const token = grant.tempToken ?? ''
    const { status } = await http.send({
      method: 'PUT',
      url: grant.domainPath + objectName,
      headers: {
        'Content-Type': type,
        Authorization: signRequest(grant, { 'x-cos-security-token': token, Host: grant.domain ?? '' }, objectName),
        'x-cos-security-token': token,
      },
      body: await files.read(file.path),
      timeoutMs: standStillMs,
      signal,
      onSendProgress,
    })
    if (status !== 200) return '上传失败'
    file.url = (grant.path ?? '') + objectName
    return null
  }
