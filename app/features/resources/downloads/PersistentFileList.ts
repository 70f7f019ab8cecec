import { StorageManager } from '../../../core/account/StorageManager'
import { AccountEnd } from '../../../core/events'
import { throttle } from '../../../core/helpers/throttle'
import { files } from '../../../platform/files'
import { FileInfoEntity } from '../../../records/files'
import { readForRecords, writeJson } from '../../../records/json'
import { list } from '../../../records/mapping'

const fileListSchema = list(FileInfoEntity)

interface StoredFiles {
  path: string
  files: Map<FileInfoEntity['id'], FileInfoEntity>
}

/**
 * A list of files that survives a restart of the app, for the current account. It is not in `accountStore`, because each change
 * there writes everything, and the list can have thousands of files. Changes of the last second before the app closes may be
 * lost.
 */
export class PersistentFileList {
  private storedFiles: Promise<StoredFiles> | null = null
  private writeQueue: Promise<unknown> = Promise.resolve()

  constructor(private readonly folder: string) {
    AccountEnd.on(() => {
      this.storedFiles = null
    })
  }

  private async read(): Promise<StoredFiles> {
    const path = `${this.folder}/${StorageManager.userLoginEntity?.userId}.json`
    const text = await files.read(path).then(
      (file) => file.text(),
      () => '[]',
    )
    return { path, files: new Map(fileListSchema.fromJson(readForRecords(text))?.map((file) => [file.id, file])) }
  }

  private open() {
    this.storedFiles ??= this.read()
    return this.storedFiles
  }

  all = async (): Promise<FileInfoEntity[]> => [...(await this.open()).files.values()]

  async add(addedFiles: FileInfoEntity[]) {
    const storedFiles = await this.open()
    for (const file of addedFiles) storedFiles.files.set(file.id, file)
    this.write()
  }

  async remove({ id }: FileInfoEntity) {
    if ((await this.open()).files.delete(id)) this.write()
  }

  private readonly write = throttle(() => {
    const { storedFiles } = this
    const writeFile = async () => {
      const currentFiles = await storedFiles
      if (currentFiles && storedFiles === this.storedFiles)
        await files.write(currentFiles.path, writeJson(fileListSchema.toJson([...currentFiles.files.values()])))
    }
    this.writeQueue = this.writeQueue.then(writeFile).catch(() => {}) // if the disk is full, the list is not saved
  }, 1000)
}
