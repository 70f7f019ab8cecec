import { addressOf, contentOf, entriesOf, fileAt, folderAt, forgetAddress, moveTo, parentOf } from './disk'
import { FileDraft } from './FileDraft'
import { handOver } from './handOver'
import { temporary } from './tidy'

/** What an image or a player takes for a file that has gone: it ends in their own error. The path itself would be asked of the server. */
export const nowhere = 'blob:missing'

/** The app's own disk. A path is absolute and can't climb out of its folder; folders on the way to a new file are made. */
export const files = {
  async tempDir() {
    await folderAt(temporary, true)
    return temporary
  },

  async exists(path: string): Promise<boolean> {
    const { folder, name } = await parentOf(path).catch(() => ({ folder: null, name: '' }))
    if (!folder) return false
    const found = await folder.getFileHandle(name).catch(() => folder.getDirectoryHandle(name).catch(() => null))
    return found !== null
  },

  size: async (path: string) => (await files.read(path)).size,

  /** The paths of a folder's files and folders, by name. */
  list: async (folder: string) =>
    (await entriesOf(folder)).map((entry) => entry.path).sort((a, b) => a.localeCompare(b, 'zh-CN', { numeric: true })),

  async rename(from: string, to: string) {
    await moveTo(await fileAt(from), to)
    forgetAddress(from)
  },

  /** A file, or an empty folder. */
  async delete(path: string) {
    const { folder, name } = await parentOf(path)
    await folder.removeEntry(name)
    forgetAddress(path)
  },

  async write(path: string, bytes: Blob | BufferSource | string) {
    const draft = await FileDraft.open()
    try {
      const source = bytes instanceof Blob ? bytes : new Blob([bytes as BlobPart])
      const reader = source.stream().getReader()
      for (let part = await reader.read(); !part.done; part = await reader.read()) await draft.append(part.value)
      await draft.finish(path)
    } catch (error) {
      await draft.discard()
      throw error
    }
  },

  read: contentOf,

  /** What an image or a player takes. A web address is its own. */
  url: async (path: string) => (path.startsWith('/') ? addressOf(path) : path),

  /** The other app may be told a better name than the one on this disk. */
  openWithSystem: (path: string, name?: string) => handOver.open(path, name),

  /** Shows what a folder holds, or the folder of a file, until the user goes back. */
  async showFolder(path: string) {
    const { showFolder } = await import('./FolderScreen')
    await showFolder(path)
  },
}
