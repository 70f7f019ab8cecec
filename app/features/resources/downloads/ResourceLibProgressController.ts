import { observable, reaction } from 'mobx'
import { BaseController, type Manner, quietly } from '../../../core/BaseController'
import { showTextToast } from '../../../core/pages/toast'
import { files } from '../../../platform/files'
import { ResourceDownloadEntity, type ResourceDownloadRows } from '../../../records/resources'
import { safeName } from '../../../services/files/fileNames'
import { openFile } from '../../../services/files/openFile'
import { placeInLibrary } from '../../../services/files/ResourceLibBatchDownLoad'
import { WechatTools } from '../../../services/WechatTools'
import { askToDelete } from './askToDelete'
import { LibraryDownloads } from './LibraryDownloads'

const listPath = '/appapi/downloadRecord/list'
const pageSize = 10

/** The record holds the file's whole path. */
export const nameOf = ({ fileName }: ResourceDownloadRows) => (fileName ? safeName(fileName) : '')

export class ResourceLibProgressController extends BaseController {
  readonly records = this.pagesOf(ResourceDownloadEntity, listPath, { method: 'get' })
  /** By their ids, in the order in which they were chosen. */
  readonly chosen = observable.map<string, ResourceDownloadRows>([], { deep: false })

  override onInit() {
    void LibraryDownloads.goOn()
    const readNew = () => void this.records.refreshInPlace()
    this.untilClosed(reaction(() => LibraryDownloads.recorded, readNew, { delay: 500 }))
  }

  refresh = () => {
    this.chosen.clear()
    return this.records.reload()
  }

  choose = (record: ResourceDownloadRows, isChosen: boolean) => {
    if (isChosen) this.chosen.set(record.id!, record)
    else this.chosen.delete(record.id!)
  }

  openRecord = async (record: ResourceDownloadRows) => {
    const path = placeInLibrary(record.catalog)
    if (!(await files.exists(path))) return showTextToast('文件已被删除，无法打开')
    await openFile({ path, name: nameOf(record), url: path })
  }

  share = async () => {
    const [record, another] = this.chosen.values()
    if (!record) return
    if (another) return showTextToast('暂不支持多个文件分享')
    const path = placeInLibrary(record.catalog)
    if (!(await files.exists(path))) return showTextToast('文件已被删除，无法分享')
    await WechatTools.wechatShareFile(path, { title: nameOf(record) })
  }

  deleteChosen = () => this.delete([...this.chosen.values()])
  clearAll = () => this.delete([...this.records.rows], { isAll: true })

  /** The newest as they are now, or all, also those that the user has not scrolled to. Undefined where a page can't be read. */
  private async recordsNow(count = Number.POSITIVE_INFINITY, manner: Manner = {}) {
    const found: ResourceDownloadRows[] = []
    for (let pageNum = 1; ; pageNum++) {
      const { succeeded, result } = await this.getRequest(ResourceDownloadEntity, listPath, { params: { pageNum, pageSize }, ...manner })
      if (!succeeded) return
      const { rows, total } = result ?? {}
      found.push(...(rows ?? []))
      if (!rows?.length || found.length >= Math.min(count, total ?? count)) return found
    }
  }

  /** What was there when the user was asked is deleted, whatever has come since. */
  private async delete(records: ResourceDownloadRows[], { isAll = false } = {}) {
    if (records.length === 0) return
    const answer = await askToDelete()
    if (!answer) return
    const ids = records.map(({ id }) => id)
    const hasHappened = async () => {
      const now = await this.recordsNow(this.records.rows.length, quietly)
      return now !== undefined && !now.some(({ id }) => ids.includes(id))
    }
    const withFiles = answer.alsoFiles ? (isAll ? await this.recordsNow() : records) : []
    if (!withFiles) return
    // The back end takes no ids for all of them.
    const params = { ids: isAll ? [] : ids }
    if (!(await this.submit('/appapi/downloadRecord/remove/', { method: 'delete', params, hasHappened }))) return
    for (const { id } of records) this.chosen.delete(id!)
    await this.records.reload()
    for (const { catalog } of withFiles) await files.delete(placeInLibrary(catalog)).catch(() => {}) // it may be gone
  }
}
