import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { files } from '../../platform/files'
import { OssSignatureEntity } from '../../records/files'
import { any } from '../../records/mapping'
import type { Uploader } from './uploadRemaining'

const evidenceType = '15'
/** Images of contracts. The `url` of these attachments is the whole URL, that of all others only the storage key. */
const contractImageType = '28'

/** Returns a function that uploads files of one type to the storage. For each file, the back end issues separate credentials. */
export const createAttachmentUploader =
  (attachmentType = evidenceType): Uploader =>
  async (file, requestOptions) => {
    const params = { attachmentName: file.name, attachmentType }
    const { signal } = requestOptions
    const response = await QLYNetwork.request(OssSignatureEntity, '/appapi/upload/ossSing', { method: 'post', params, signal })
    const credentials = response.result
    if (!credentials?.host || !credentials.dir) return (!response.succeeded && response.msg) || '上传失败'

    const form = new FormData()
    form.append('OSSAccessKeyId', credentials.accessid ?? '')
    form.append('policy', credentials.policy ?? '')
    form.append('signature', credentials.signature ?? '')
    form.append('success_action_status', '200')
    form.append('key', credentials.dir)
    form.append('file', await files.read(file.path), file.name)
    const { ossSuccess, msg } = await QLYNetwork.request(any, credentials.host, {
      method: 'post',
      params: form,
      ossReq: true,
      ...requestOptions,
    })
    if (!ossSuccess) return msg || '上传失败'
    file.url = attachmentType === contractImageType ? `${credentials.host}/${credentials.dir}` : credentials.dir
    return null
  }
