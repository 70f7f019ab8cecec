import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { files } from '../../platform/files'
import { UpdateImgEntity } from '../../records/user'
import type { Uploader } from './uploadRemaining'

/** Uploads a file to the back end itself. */
export const uploadToBackEnd: Uploader = async (file, requestOptions) => {
  const content = await files.read(file.path).catch(() => null)
  if (!content) return '附件上传失败：文件已不存在'
  const params = new FormData()
  params.append('file', content, file.name)
  const options = { method: 'post', params, ...requestOptions } as const
  const { succeeded, result, msg } = await QLYNetwork.request(UpdateImgEntity, '/appapi/common/upload', options)
  if (!result?.fileUrl) return `附件上传失败：${(!succeeded && msg) || '未知错误'}`
  file.url = result.fileUrl
  return null
}
