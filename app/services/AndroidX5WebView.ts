import { QLYNetwork } from '../core/QLYNetwork'
import { showTextToast } from '../core/toast'
import { reader } from '../platform/reader'
import { sharedIn } from '../platform/sharedIn'
import type { OssBigFileSignEntity } from '../records/files'
import { any } from '../records/mapping'
import { openDocument, openedDocument } from './files/openDocument'
import { WechatTools } from './WechatTools'

const readyText = '加载完成,内核可以使用啦啦啦啦啦啦啦啦啦啦啦啦啦'
const menu = { share: 1, download: 2 }

let isUploading = false

/** The reader for documents, and what else comes from the phone's own side. */
export const AndroidX5WebView = {
  async initX5() {
    reader.onMenu(async (choice) => {
      const { url, name } = openedDocument
      if (choice === menu.share) await WechatTools.wechatShareFile(url, { title: name })
      if (choice === menu.download) {
        const { DownloadContract } = await import('./DownloadContract')
        await DownloadContract.downContractFromUrl(url, { fileName: name })
      }
    })
    if ((await reader.init()) === readyText) showTextToast(readyText)
  },

  androidOpenFile: openDocument,

  getAndroidRealPath: (text: string) => sharedIn.realPath(text),

  /** Stores a file that is too large for the chat service, and has the back end post it into its group. */
  async uploadBigFileToOss(path: string, sign: OssBigFileSignEntity) {
    if (isUploading) return showTextToast('正在上传大文件，请稍后再试！')
    isUploading = true
    const answer = await upload(path, sign).finally(() => {
      isUploading = false
    })
    if (answer === 'fail') showTextToast('发送失败')
    if (answer.includes('success')) await postIntoGroup(sign)
  },
}

function upload(path: string, { endpoint, accessKeyId, accessKeySecret, securityToken, bucket, dir }: OssBigFileSignEntity) {
  const order = {
    filePath: path,
    endpoint,
    accessKeyId,
    accessKeySecret,
    securityToken,
    uploadToBucket: bucket,
    uploadObjectkey: dir,
  }
  return reader.uploadBigFile(JSON.stringify(order)).catch(() => 'fail')
}

async function postIntoGroup({ groupId, dir, fileName }: OssBigFileSignEntity) {
  const params = { groupId, resource: dir, fileName }
  const { succeeded, msg } = await QLYNetwork.request(any, '/appapi/groupMsg/send', { method: 'post', params, once: true })
  showTextToast(succeeded ? '大文件发送成功，请到群内查看' : msg || '发送失败')
}
