import { StorageManager } from '../../../core/account/StorageManager'
import { AccountEnd } from '../../../core/events'
import { throttle } from '../../../core/helpers/throttle'
import { files } from '../../../platform/files'
import { FileInfoEntity } from '../../../records/files'
import { readForRecords, writeJson } from '../../../records/json'
import { list } from '../../../records/mapping'

const records = list(FileInfoEntity)

interface Kept {
  path: string
  files: Map<FileInfoEntity['id'], FileInfoEntity>
}

/**
 * A list of files that survives a restart of the app, for the current account. There can be thousands, too many for the
 * account's store, which is written as a whole. Changes of the last second before the app closes may be lost.
 */
export class PersistentFileList {
  private kept: Promise<Kept> | null = null
  private writing: Promise<unknown> = Promise.resolve()

  constructor(private readonly folder: string) {
    AccountEnd.on(() => {
      this.kept = null
    })
  }

  private async read(): Promise<Kept> {
    const path = `${this.folder}/${StorageManager.userLoginEntity?.userId}.json`
    const text = await files.read(path).then(
      (file) => file.text(),
      () => '[]',
    )
    return { path, files: new Map(records.fromJson(readForRecords(text))?.map((file) => [file.id, file])) }
  }

  private open() {
    this.kept ??= this.read()
    return this.kept
  }

  all = async (): Promise<FileInfoEntity[]> => [...(await this.open()).files.values()]

  async add(added: FileInfoEntity[]) {
    const kept = await this.open()
    for (const file of added) kept.files.set(file.id, file)
    this.write()
  }

  async remove({ id }: FileInfoEntity) {
    if ((await this.open()).files.delete(id)) this.write()
  }

  private readonly write = throttle(() => {
    const { kept } = this
    const writeAll = async () => {
      const now = await kept
      if (now && kept === this.kept) await files.write(now.path, writeJson(records.toJson([...now.files.values()])))
    }
    this.writing = this.writing.then(writeAll).catch(() => {}) // if the disk is full, the list is not saved
  }, 1000)
}
