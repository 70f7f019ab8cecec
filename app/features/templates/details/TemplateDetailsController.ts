import { BaseController, type RequestVisibility } from '../../../core/BaseController'
import { showTextToast } from '../../../core/pages/toast'
import { RemoteValueByChoice } from '../../../core/remoteValues/RemoteValueByChoice'
import { BaseResponse } from '../../../core/requests/BaseResponse'
import { files } from '../../../platform/files'
import { gallery } from '../../../platform/gallery'
import { util } from '../../../platform/util'
import { text } from '../../../records/mapping'
import type { MarketingTemplateRows } from '../../../records/resources'
import { loadFileScreens } from '../../../services/files/loadFileScreens'
import { openFile } from '../../../services/files/openFile'
import { showFileBar } from '../../../services/files/showFileBar'
import { WechatTools } from '../../../services/WechatTools'
import { showActionSheet } from '../../../ui/sheets/showActionSheet'

/** The kinds of QR codes on a poster, by what they open. */
export const qrCodeKinds = {
  miniProgram: { type: 2, name: '小程序码', choice: '小程序推广码' },
  page: { type: 1, name: '网页码', choice: '网页推广码' },
}
type QrCodeKind = keyof typeof qrCodeKinds

const folder = '/sdcard/download/QuilloryXiaoShou'

export class TemplateDetailsController extends BaseController<MarketingTemplateRows | undefined> {
  /** Requests a poster. A response without an image is treated as a failure. */
  private readonly makePoster = async ({ type }: { type: number }, visibility: RequestVisibility) => {
    const { storagePath = null, osId = null } = this.args ?? {}
    const params = { storagePath, osId, type }
    const { dataString, msg } = await this.readByPost(text, '/appapi/resourceLibrary/genPoster', { params, ...visibility })
    return new BaseResponse<string>(dataString ? { code: 200, result: dataString.split(',').at(-1)! } : { msg })
  }
  /** The poster as a base64 image, with a QR code of the chosen kind. */
  readonly poster = this.attachValue(
    new RemoteValueByChoice({ getInitialChoice: (): QrCodeKind => 'miniProgram', getParams: (kind) => qrCodeKinds[kind] }, this.makePoster),
  )

  /** The kind of the QR code on the shown poster. */
  get kind() {
    return this.poster.loadedChoice ?? 'miniProgram'
  }

  chooseKind = async () => {
    const kind = await showActionSheet<QrCodeKind>({ miniProgram: qrCodeKinds.miniProgram.choice, page: qrCodeKinds.page.choice })
    if (kind && kind !== this.poster.choice) await this.poster.choose(kind)
  }

  save = () =>
    this.withFileIn(folder, async (path) => {
      await gallery.saveFile(path)
      showFileBar({ title: '下载成功', path, onOpen: () => void openFile({ path, name: '模版', url: path }) })
    })

  share = () => this.withFileIn(null, WechatTools.wechatShareLocalFile)

  /** Writes the poster to a new file, and passes the path to `use`. Without a folder, the file is temporary. */
  private async withFileIn(targetFolder: string | null, use: (path: string) => Promise<unknown>) {
    if (!(await (await loadFileScreens()).askForStorage())) return
    try {
      const { value } = this.poster
      if (!value) throw new Error('There is no poster yet')
      const path = `${targetFolder ?? (await files.tempDir())}/模版_${util.microTime()}.png`
      const picture = Uint8Array.from(atob(value), (character) => character.charCodeAt(0))
      await files.write(path, picture)
      await use(path)
    } catch {
      showTextToast('未知错误，请重试')
    }
  }
}
