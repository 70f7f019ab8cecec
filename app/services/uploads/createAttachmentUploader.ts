import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { files } from '../../platform/files'
import { OssSignatureEntity } from '../../records/files'
import { any } from '../../records/mapping'
import type { Uploader } from './uploadMissing'

const evidence = '15'
/** Images of contracts. The `url` of these attachments is the whole URL, that of all others only the storage key. */
const contractImages = '28'

/** Returns a function that uploads files of one type to the storage. For each file, the back end issues separate credentials. */
export const createAttachmentUploader =
  (attachmentType = evidence): Uploader =>
  async (file, following) => {
    const params = { attachmentName: file.name, attachmentType }
    const { signal } = following
    const answered = await QLYNetwork.request(OssSignatureEntity, '/appapi/upload/ossSing', { method: 'post', params, signal })
    const grant = answered.result
    if (!grant?.host || !grant.dir) return (!answered.succeeded && answered.msg) || '上传失败'

    const form = new FormData()
    form.append('OSSAccessKeyId', grant.accessid ?? '')
    form.append('policy', grant.policy ?? '')
    form.append('signature', grant.signature ?? '')
    form.append('success_action_status', '200')
    form.append('key', grant.dir)
    form.append('file', await files.read(file.path), file.name)
    const { ossSuccess, msg } = await QLYNetwork.request(any, grant.host, { method: 'post', params: form, ossReq: true, ...following })
    if (!ossSuccess) return msg || '上传失败'
    file.url = attachmentType === contractImages ? `${grant.host}/${grant.dir}` : grant.dir
    return null
  }
