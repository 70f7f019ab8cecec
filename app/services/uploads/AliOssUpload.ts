import { loading } from '../../core/loading'
import { QLYNetwork } from '../../core/QLYNetwork'
import { showTextToast } from '../../core/toast'
import { files } from '../../platform/files'
import { OssSignatureEntity } from '../../records/files'
import { any } from '../../records/mapping'
import type { EvidenceFileObject } from './EvidenceFileObject'

/** Of these the whole address is kept, of all others the storage key. */
const contractImages = '28'
const running = new WeakMap<EvidenceFileObject, Promise<void>>()

export const AliOssUpload = {
  /** Uploads what is not uploaded yet, and completes when all of it has ended. Each file tells its own progress and end. */
  async uploadFile(items: EvidenceFileObject[], { attachmentType = '15' } = {}): Promise<void> {
    const missing = items.filter(({ isUploaded }) => isUploaded !== true)
    await loading.during(Promise.all(missing.map((item) => running.get(item) ?? start(item, attachmentType))))
  },
}

function start(item: EvidenceFileObject, attachmentType: string): Promise<void> {
  const upload = send(item, attachmentType)
    .catch(() => '上传失败')
    .then((failure) => {
      running.delete(item)
      item.isUploaded = failure === null
      showTextToast(failure)
    })
  running.set(item, upload)
  return upload
}

/** What went wrong, or null. */
async function send(item: EvidenceFileObject, attachmentType: string): Promise<string | null> {
  item.isUploaded = null
  item.uploadProgress = null
  const params = { attachmentName: item.evidenceFileName, attachmentType }
  const { result: grant, msg } = await QLYNetwork.request(OssSignatureEntity, '/appapi/upload/ossSing', { method: 'post', params })
  if (!grant?.host || !grant.dir) return msg || '上传失败'

  const form = new FormData()
  form.append('OSSAccessKeyId', grant.accessid ?? '')
  form.append('policy', grant.policy ?? '')
  form.append('signature', grant.signature ?? '')
  form.append('success_action_status', '200')
  form.append('key', grant.dir)
  form.append('file', await files.read(item.path), item.evidenceFileName)
  const answer = await QLYNetwork.request(any, grant.host, {
    method: 'post',
    params: form,
    ossReq: true,
    onSendProgress: (sent, total) => {
      item.uploadProgress = `${Math.trunc((sent * 100) / total)}%`
    },
  })
  if (!answer.ossSuccess) return answer.msg || '上传失败'
  item.uploadProgress = '100%'
  item.evidenceContent = attachmentType === contractImages ? `${grant.host}/${grant.dir}` : grant.dir
  return null
}
