/*
 * Uploads files to the object storage in two requests per file. `sendAs` first asks the back end
 * for a signature, then posts the file with it as a form to the host named there. It returns null
 * on success, or else an error text, and `uploadMissing` runs it for the items.
 */
import { loading } from '../../core/pages/loading'
import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { files } from '../../platform/files'
import { OssSignatureEntity } from '../../records/files'
import { any } from '../../records/mapping'
import type { EvidenceFileObject } from './EvidenceFileObject'
import { type Send, uploadMissing } from './uploadMissing'

/** Of these the whole address is kept, of all others the storage key. */
const contractImages = '28'

export const AliOssUpload = {
  /** Uploads what is not uploaded yet, and completes when all of it has ended. Each file tells its own progress and end. */
  async uploadFile(items: EvidenceFileObject[], { attachmentType = '15', showLoading = true } = {}): Promise<void> {
    const uploading = uploadMissing(items, sendAs(attachmentType))
    await (showLoading ? loading.during(uploading) : uploading)
  },
}

const sendAs =
  (attachmentType: string): Send<EvidenceFileObject> =>
  async (item, following) => {
    const params = { attachmentName: item.evidenceFileName, attachmentType }
    const { signal } = following
    // Takes only the signal; the rest of `following` applies to the upload itself.
    const answered = await QLYNetwork.request(OssSignatureEntity, '/appapi/upload/ossSing', { method: 'post', params, signal })
    const grant = answered.result
    if (!grant?.host || !grant.dir) return (!answered.succeeded && answered.msg) || '上传失败'

    const form = new FormData()
    form.append('OSSAccessKeyId', grant.accessid ?? '')
    form.append('policy', grant.policy ?? '')
    form.append('signature', grant.signature ?? '')
    form.append('success_action_status', '200')
    form.append('key', grant.dir)
    // The file comes last, because the storage ignores form fields after it.
    form.append('file', await files.read(item.path), item.evidenceFileName)
    const { ossSuccess, msg } = await QLYNetwork.request(any, grant.host, { method: 'post', params: form, ossReq: true, ...following })
    if (!ossSuccess) return msg || '上传失败'
    item.uploadProgress = '100%'
    // With host `h` and dir `a/b`, type '28' gives `h/a/b`, any other type `a/b`.
    item.evidenceContent = attachmentType === contractImages ? `${grant.host}/${grant.dir}` : grant.dir
    return null
  }
