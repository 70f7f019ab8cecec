import { loginSignal } from '../core/account/loginSignal'
import { showTextToast } from '../core/pages/toast'
import { QLYNetwork } from '../core/requests/QLYNetwork'
import { HttpError } from '../platform/http'
import { notStarted, reader, type UploadState } from '../platform/reader'
import { sharedIn } from '../platform/sharedIn'
import type { OssBigFileSignEntity } from '../records/files'
import { any } from '../records/mapping'
import { openDocument, openedDocuments } from './files/openDocument'
import { WechatTools } from './WechatTools'

const readyText = '加载完成,内核可以使用啦啦啦啦啦啦啦啦啦啦啦啦啦'
const menuChoices = { share: 1, download: 2 }

/** `interrupted`: the upload can continue with the same state. `denied`: it needs new credentials. */
export type UploadOutcome = 'posted' | 'interrupted' | 'denied' | 'failed'

interface BigFileOptions {
  /** The progress of earlier calls. With it, the upload resumes after an interruption, and the user sees only final failures. */
  state?: UploadState
  signal?: AbortSignal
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

  /** Uploads a file that is too large for the chat service, and then posts it to its group. */
  async uploadBigFileToOss(
    path: string,
    sign: OssBigFileSignEntity,
    { state, signal = loginSignal() }: BigFileOptions = {},
  ): Promise<UploadOutcome> {
    if (isUploading) {
      showTextToast('正在上传大文件，请稍后再试！')
      return 'failed'
    }
    isUploading = true
    const failure = await uploadToStorage(path, sign, state ?? notStarted(), signal)
    isUploading = false
    if (signal.aborted) return 'interrupted'
    if (!failure) return postToGroup(sign)
    if (failure === 'failed' || !state) showTextToast('发送失败')
    return failure
  },
}

/** Uploads a file to the storage. Resolves to null on success, otherwise to the kind of failure. */
async function uploadToStorage(path: string, sign: OssBigFileSignEntity, state: UploadState, signal: AbortSignal) {
  const file = {
    filePath: path,
    endpoint: sign.endpoint ?? '',
    accessKeyId: sign.accessKeyId ?? '',
    accessKeySecret: sign.accessKeySecret ?? '',
    securityToken: sign.securityToken ?? '',
    uploadToBucket: sign.bucket ?? '',
    uploadObjectkey: sign.dir ?? '',
  }
  try {
    await reader.uploadBigFile(file, state, signal)
    return null
  } catch (error) {
    if (!(error instanceof HttpError)) return 'failed' // such as a file that can't be read
    return error.response?.status === 403 ? 'denied' : 'interrupted'
  }
}

async function postToGroup({ groupId, dir, fileName }: OssBigFileSignEntity): Promise<UploadOutcome> {
  const login = loginSignal()
  const options = { method: 'post', params: { groupId, resource: dir, fileName }, isChange: true } as const
  const { succeeded, isLost, msg } = await QLYNetwork.request(any, '/appapi/groupMsg/send', options)
  if (login.aborted || isLost) return 'interrupted'
  showTextToast(succeeded ? '大文件发送成功，请到群内查看' : msg || '发送失败')
  return succeeded ? 'posted' : 'failed'
}
