import type { BaseController } from '../../core/BaseController'
import { JsBackRefreshData } from '../../core/events'
import { pushNamed } from '../../core/pages/navigator'
import { showTextToast } from '../../core/pages/toast'
import { files } from '../../platform/files'
import { links } from '../../platform/links'
import type { WebView } from '../../platform/webView'
import { ImageDistinguishEntity } from '../../records/companies'
import { IntendedCustomersRecords } from '../../records/customers'
import type { Schema } from '../../records/mapping'
import { UpdateImgEntity } from '../../records/user'
import { readJsonObject } from '../../services/readJsonObject'
import { ImagePickerManager } from '../../ui/media/ImagePickerManager'
import { openFileForWebPage } from './openFileForWebPage'

const fileNameOf = (path: string) => path.slice(path.lastIndexOf('/') + 1)

type Message = Record<string, any>

/** The screen that shows the web page. */
interface PageScreen extends Pick<BaseController, 'readByPost' | 'isOnTop'> {
  view: WebView | null
  stepBack(options: { skipsAiList: boolean }): Promise<void>
}

/** Handles the messages of the company's own web pages. */
export class WebPageCalls {
  /** The name of the page's function that receives results. The newest message sets it for all calls that are still pending. */
  private returnFunName = ''

  constructor(private readonly screen: PageScreen) {}

  readonly handlers = {
    uploadFileFromFlutter: this.withParsedMessage((message, origin) => this.upload(message, origin)),
    openFileFromFlutter: this.withParsedMessage(({ fileUrl, fileName }) =>
      fileUrl ? openFileForWebPage(String(fileUrl), String(fileName ?? '')) : showTextToast('打开文件失败，请重试'),
    ),
    backFlutter: async () => {
      await this.screen.stepBack({ skipsAiList: false })
      JsBackRefreshData.fire('refresh')
    },
    telephoneCall: this.withParsedMessage(({ phone }) => links.dial(String(phone ?? ''))),
    openFlutterOutbound: this.withParsedMessage(({ mobile, userType, intentionLevelStr, id }) =>
      pushNamed('/createVisit', {
        args: IntendedCustomersRecords.fromJson({ mobile, name: mobile, userType, intentionLevel: intentionLevelStr, id }),
      }),
    ),
  }

  /** Wraps a handler, so that it gets the parsed message. Messages that are not JSON objects are ignored. */
  private withParsedMessage(handle: (message: Message, origin: string) => unknown) {
    return (text: string, origin: string) => {
      const message = readJsonObject(text)
      if (message) void handle(message, origin)
    }
  }

  private async upload({ returnFunName, type, uploadType }: Message, origin: string) {
    this.returnFunName = String(returnFunName ?? '')
    if (!this.screen.isOnTop) return // after a double tap, the picker is already open
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    const reply = type === '2' ? await this.recognizeLicence() : await this.pickAndUpload(type, uploadType)
    if (reply) await this.screen.view?.call(this.returnFunName, JSON.stringify(reply), origin)
  }

  /** Reads a photographed business licence. */
  private async recognizeLicence() {
    const image = await ImagePickerManager.albumPhotographGetImages()
    const licence =
      image && (await this.uploadFile(ImageDistinguishEntity, '/appapi/agent/basic/imageIdentify', image.path, fileNameOf(image.path)))
    if (!licence) return null
    const { resource, resourceUrl, socialCreditCode, unitName, legalPerson, address, natureBusiness, regTime } = licence
    return { resource, resourceUrl, socialCreditCode, unitName, legalPerson, address, natureBusiness, regTime }
  }

  private async pickAndUpload(type: unknown, uploadType: unknown) {
    const file = await ImagePickerManager.selectFileOrImage({ onlyImage: uploadType === 'image' })
    if (!file || type !== '1') return null
    const name = file.name || fileNameOf(file.path)
    const uploadedFile = await this.uploadFile(UpdateImgEntity, '/appapi/common/upload', file.path, name)
    return uploadedFile && { fileName: name, fileUrl: uploadedFile.fileUrl }
  }

  private async uploadFile<T>(schema: Schema<T>, address: string, path: string, name: string): Promise<T | null> {
    const form = new FormData()
    form.append('file', await files.read(path), name)
    return (await this.screen.readByPost(schema, address, { params: form })).result
  }
}
