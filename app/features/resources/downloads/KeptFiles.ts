import { StorageManager } from '../../../core/account/StorageManager'
import { AccountEnd } from '../../../core/events'
import { paced } from '../../../core/paced'
import { files } from '../../../platform/files'
import { FileInfoEntity } from '../../../records/files'
import { readForRecords, writeJson } from '../../../records/json'
import { list } from '../../../records/mapping'

const records = list(FileInfoEntity)
type Id = FileInfoEntity['id']

/**
 * Files that are remembered through a restart of the app, for the present account. There can be thousands, too many for the
 * account's store, which is written as a whole.
 */
export class KeptFiles {
  private kept: Promise<Map<Id, FileInfoEntity>> | null = null
  private writing: Promise<unknown> = Promise.resolve()

  constructor(private readonly name: string) {
    AccountEnd.on(() => {
      this.kept = null
    })
  }

  private get path() {
    return `/temp/${this.name}_${StorageManager.userLoginEntity?.userId}.json`
  }

  private async read() {
    const text = await files.read(this.path).then(
      (file) => file.text(),
      () => '[]',
    )
    return new Map(records.fromJson(readForRecords(text))?.map((file) => [file.id, file]))
  }

  private open() {
    this.kept ??= this.read()
    return this.kept
  }

  all = async (): Promise<FileInfoEntity[]> => [...(await this.open()).values()]

  async add(added: FileInfoEntity[]) {
    const kept = await this.open()
    for (const file of added) kept.set(file.id, file)
    this.write()
  }

  async remove({ id }: FileInfoEntity) {
    if ((await this.open()).delete(id)) this.write()
  }

  private readonly write = paced(() => {
    const { path, kept } = this
    const writeAll = async () => kept && files.write(path, writeJson(records.toJson([...(await kept).values()])))
    this.writing = this.writing.then(writeAll).catch(() => {}) // on a full disk nothing is remembered
  }, 1000)
}
