import { loginSignal } from '../core/account/loginSignal'
import { showTextToast } from '../core/pages/toast'
import { QLYNetwork } from '../core/requests/QLYNetwork'
import { reader } from '../platform/reader'
import { sharedIn } from '../platform/sharedIn'
import type { OssBigFileSignEntity } from '../records/files'
import { any } from '../records/mapping'
import { openDocument, openedDocuments } from './files/openDocument'
import { WechatTools } from './WechatTools'

const readyText = '加载完成,内核可以使用啦啦啦啦啦啦啦啦啦啦啦啦啦'
const menuChoices = { share: 1, download: 2 }

interface BigFileOptions {
  onProgress?: (percent: number) => void
  /** Called if the response is lost, to check whether the group has received the file. */
  isPosted?: () => Promise<boolean>
}

let isUploading = false

/** The document reader, files shared to the app, and the upload of big files. */
export const AndroidX5WebView = {
  async initX5() {
    reader.onMenu(async ({ choice, path }) => {
      const { url, name } = openedDocuments.get(path)!
      if (choice === menuChoices.share) await WechatTools.wechatShareFile(url, { title: name })
      if (choice === menuChoices.download) {
        const { DownloadContract } = await import('./DownloadContract')
        await DownloadContract.downContractFromUrl(url, { fileName: name })
      }
    })
    if ((await reader.init()) === readyText) showTextToast(readyText)
  },

  androidOpenFile: openDocument,

  getAndroidRealPath: (text: string) => sharedIn.realPath(text),

  /** Uploads a file that is too large for the chat service, and then calls `postBigFile`. Resolves to how far it got. */
  async uploadBigFileToOss(
    path: string,
    sign: OssBigFileSignEntity,
    { onProgress, isPosted }: BigFileOptions = {},
  ): Promise<'posted' | 'stored' | 'failed'> {
    if (isUploading) {
      showTextToast('正在上传大文件，请稍后再试！')
      return 'failed'
    }
    isUploading = true
    const login = loginSignal()
    const isStored = await uploadToStorage(path, sign, login, onProgress)
    isUploading = false
    if (login.aborted) return 'failed'
    if (isStored) return (await AndroidX5WebView.postBigFile(sign, isPosted)) ? 'posted' : 'stored'
    showTextToast('发送失败')
    return 'failed'
  },

  /** Makes the back end post an uploaded file to its group. */
  async postBigFile({ groupId, dir, fileName }: OssBigFileSignEntity, isPosted?: BigFileOptions['isPosted']): Promise<boolean> {
    const options = { method: 'post', params: { groupId, resource: dir, fileName }, isChange: true, hasHappened: isPosted } as const
    const login = loginSignal()
    const { succeeded, msg } = await QLYNetwork.request(any, '/appapi/groupMsg/send', options)
    if (!login.aborted) showTextToast(succeeded ? '大文件发送成功，请到群内查看' : msg || '发送失败')
    return succeeded
  },
}

function uploadToStorage(
  path: string,
  sign: OssBigFileSignEntity,
  login: AbortSignal,
  onProgress?: (percent: number) => void,
): Promise<boolean> {
  const file = {
    filePath: path,
    endpoint: sign.endpoint ?? '',
    accessKeyId: sign.accessKeyId ?? '',
    accessKeySecret: sign.accessKeySecret ?? '',
    securityToken: sign.securityToken ?? '',
    uploadToBucket: sign.bucket ?? '',
    uploadObjectkey: sign.dir ?? '',
  }
  return reader.uploadBigFile(file, onProgress, login).then(
    () => true,
    () => false,
  )
}
