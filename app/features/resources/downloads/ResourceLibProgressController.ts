import { observable, reaction } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { loadRemaining } from '../../../core/lists/loadRemaining'
import { reloadRow } from '../../../core/lists/reloadRow'
import { showErrorToast, showTextToast } from '../../../core/pages/toast'
import { files } from '../../../platform/files'
import { ResourceDownloadEntity, type ResourceDownloadRows } from '../../../records/resources'
import { safeName } from '../../../services/files/fileNames'
import { openFile } from '../../../services/files/openFile'
import { libraryPathOf } from '../../../services/files/ResourceLibBatchDownLoad'
import { WechatTools } from '../../../services/WechatTools'
import { askToDelete } from './askToDelete'
import { LibraryDownloads } from './LibraryDownloads'

/** Returns the name without the folders, because `fileName` is a path. */
export const downloadNameOf = ({ fileName }: ResourceDownloadRows) => (fileName ? safeName(fileName) : '')

export class ResourceLibProgressController extends BaseController {
  readonly records = this.pagesOf(ResourceDownloadEntity, '/appapi/downloadRecord/list', { method: 'get' })
  /** The selected records by id, in the order of selection. */
  readonly chosen = observable.map<string, ResourceDownloadRows>([], { deep: false })

  override onInit() {
    void LibraryDownloads.restoreInterrupted()
    const refreshRecords = () => void this.records.refreshInPlace()
    this.addCleanup(reaction(() => LibraryDownloads.recorded, refreshRecords, { delay: 500 }))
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
    const path = libraryPathOf(record.catalog)
    if (!(await files.exists(path))) return showTextToast('文件已被删除，无法打开')
    await openFile({ path, name: downloadNameOf(record), url: path })
  }

  share = async () => {
    const [record, secondRecord] = this.chosen.values()
    if (!record) return
    if (secondRecord) return showTextToast('暂不支持多个文件分享')
    const path = libraryPathOf(record.catalog)
    if (!(await files.exists(path))) return showTextToast('文件已被删除，无法分享')
    await WechatTools.wechatShareFile(path, { title: downloadNameOf(record) })
  }

  deleteChosen = () => this.delete([...this.chosen.values()])
  clearAll = () => this.delete([...this.records.rows], { isAll: true })

  /** Deletes records once the user confirms, and their files too if the user wants that. `isAll` deletes every record. */
  private async delete(records: ResourceDownloadRows[], { isAll = false } = {}) {
    if (records.length === 0) return
    const answer = await askToDelete()
    if (!answer) return
    // Loads the remaining pages, because the files of those records have to be deleted too.
    if (isAll && answer.alsoFiles && !(await this.showLoadingDuring(loadRemaining(this.records))))
      return showErrorToast('下载记录读取失败，请稍后重试')
    const deletedRecords = isAll ? [...this.records.rows] : records
    const ids = deletedRecords.map(({ id }) => id)
    const hasHappened = async () => {
      if (isAll) await this.records.reload() // otherwise `reloadRow` would send a request for each record
      for (const id of ids) if ((await reloadRow(this.records, id)) !== null) return false
      return true
    }
    // The back end deletes all records if there are no ids.
    const params = { ids: isAll ? [] : ids }
    if (!(await this.submit('/appapi/downloadRecord/remove/', { method: 'delete', params, hasHappened }))) return
    for (const { id } of deletedRecords) this.chosen.delete(id!)
    // A file may be missing, because the user can also delete it outside the app.
    if (answer.alsoFiles) for (const { catalog } of deletedRecords) await files.delete(libraryPathOf(catalog)).catch(() => {})
    await this.records.reload()
  }
}
