import { BaseController } from '../../core/BaseController'
import { showTextToast } from '../../core/pages/toast'
import { files } from '../../platform/files'
import { text } from '../../records/mapping'
import { download } from '../../services/files/download'
import { extensionOf } from '../../services/files/fileNames'
import { openFile } from '../../services/files/openFile'
import { requestStoragePermission } from '../../services/files/storagePermission'

interface ContractPreviewArgs {
  contractId?: number | bigint
  /** Whether the page was opened from the list of downloads. Then `openDownloads` returns there. */
  needPop?: boolean
}

const documentExtensions = ['docx', 'doc', 'pdf', 'txt']
const downloadFolder = '/sdcard/download'

/** Downloads a contract's file to the phone. */
export class ContractPreviewController extends BaseController<ContractPreviewArgs | undefined> {
  /** The downloaded file. */
  private contract: { path: string; name: string; url: string } | null = null

  override async onInit() {
    const { dataString } = await this.getRequest(text, '/appapi/contract/download', { params: { id: this.args?.contractId } })
    if (dataString && !this.isClosed) await this.downloadContract(dataString)
  }

  private async downloadContract(url: string) {
    if (!(await requestStoragePermission())) {
      showTextToast('请打开存储权限')
      return this.leave()
    }
    const extension = extensionOf(url)
    const path = `${await files.tempDir()}/${Date.now()}${documentExtensions.includes(extension) ? `.${extension}` : ''}`
    if (await download(url, path)) this.contract = { path, name: '合同', url }
  }

  openDownloads = () => {
    if (this.args?.needPop) return this.leave()
    return this.contract ? openFile(this.contract) : files.showFolder(downloadFolder)
  }
}
