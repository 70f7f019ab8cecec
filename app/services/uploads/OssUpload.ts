/*
 * Uploads files to the storage in parallel, all with the one grant that the caller passes in.
 * `upload` names, signs and sends a single file and reports the outcome as a boolean. On success
 * it also writes `url` into the caller's object, so callers can tell which files are stored.
 */
import { loading } from '../../core/pages/loading'
import { showTextToast } from '../../core/pages/toast'
import { files } from '../../platform/files'
import { http } from '../../platform/http'
import { util } from '../../platform/util'
import type { OssEntity } from '../../records/files'
import { signRequest } from './signRequest'

export interface DigitalCustomFileObject {
  path: string | null
  isAudio?: boolean
  isVideo?: boolean
  /** Where the file lies in the storage; missing while it is not stored. */
  url?: string
}

const standStillMs = 60_000

/**
 * Audio wins if both flags are set; without either, the file counts as a JPEG image.
 */
function kindOf({ isAudio, isVideo }: DigitalCustomFileObject) {
  if (isAudio) return { ending: 'mp3', type: 'audio/mp3' }
  return isVideo ? { ending: 'mp4', type: 'video/mp4' } : { ending: 'jpg', type: 'image/jpeg' }
}

async function upload(file: DigitalCustomFileObject, grant: OssEntity): Promise<boolean> {
  if (!file.path || !grant.domainPath) return false
  const { ending, type } = kindOf(file)
  const objectName = `${util.uuidV1().replaceAll('-', '')}.${ending}`
  const token = grant.tempToken ?? ''
  // The token is signed here and also sent below, so both must be the same value.
  const signedHeaders = { 'x-cos-security-token': token, Host: grant.domain ?? '' }
  try {
    const { status } = await http.send({
      method: 'PUT',
      url: grant.domainPath + objectName,
      headers: {
        'Content-Type': type,
        Authorization: signRequest(grant, signedHeaders, objectName),
        'x-cos-security-token': token,
      },
      body: await files.read(file.path),
      timeoutMs: standStillMs,
    })
    if (status === 200) file.url = (grant.path ?? '') + objectName
    return status === 200
  } catch {
    // A rejection here would end `Promise.all` early, while other uploads are still running.
    return false
  }
}

export const OssUpload = {
  /** Completes when all uploads have ended. A file without `url` is not stored. */
  async uploadFilesToOss(items: DigitalCustomFileObject[], grant: OssEntity | null): Promise<void> {
    if (!grant) return showTextToast('系统发生异常，请重新上传')
    const stored = await loading.during(Promise.all(items.map((item) => upload(item, grant))), '上传中')
    if (stored.includes(false)) showTextToast('上传失败')
  },
}
