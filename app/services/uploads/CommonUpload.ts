import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { files } from '../../platform/files'
import { UpdateImgEntity } from '../../records/user'
import { type UploadedFile, uploadMissing } from './uploadMissing'

/** A picked file that goes along with a form. */
export interface FileObject extends UploadedFile {
  fileName: string
  /** Where the back end keeps it, once it is uploaded. */
  fileUrl: string | null
}

export const CommonUpload = {
  /** Hands the back end what it does not have yet, and completes when all of it has ended. */
  uploadFile: (items: FileObject[]): Promise<void> =>
    uploadMissing(items, async (item, following) => {
      const content = await files.read(item.path).catch(() => null)
      if (!content) return '附件上传失败：文件已不存在'
      const params = new FormData()
      params.append('file', content, item.fileName)
      const { succeeded, result, msg } = await QLYNetwork.request(UpdateImgEntity, '/appapi/common/upload', {
        method: 'post',
        params,
        ...following,
      })
      if (!result?.fileUrl) return `附件上传失败：${(!succeeded && msg) || '未知错误'}`
      item.fileUrl = result.fileUrl
      return null
    }),
}
