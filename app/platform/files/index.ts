import { fileAt, folderAt, listFolder, moveTo, objectUrlOf, parentFolderOf, readFileAt, revokeObjectUrl } from './disk'
import { FileDraft } from './FileDraft'
import { fileExport } from './fileExport'
import { tempFolder } from './tempFiles'

/** URL for a missing file, at which images and players fail. With the path itself they would send a request to the server. */
export const missingFileUrl = 'blob:missing'

/** The app's own files. Paths are absolute, and can't contain "..". Missing folders of a new file are created. */
export const files = {
  async tempDir() {
    await folderAt(tempFolder, true)
    return tempFolder
  },

  async exists(path: string): Promise<boolean> {
    const { folder, name } = await parentFolderOf(path).catch(() => ({ folder: null, name: '' }))
    if (!folder) return false
    const handle = await folder.getFileHandle(name).catch(() => folder.getDirectoryHandle(name).catch(() => null))
    return handle !== null
  },

  size: async (path: string) => (await files.read(path)).size,

  /** The paths of all files and folders in a folder, sorted by name. */
  list: async (folder: string) =>
    (await listFolder(folder)).map((entry) => entry.path).sort((a, b) => a.localeCompare(b, 'zh-CN', { numeric: true })),

  async rename(from: string, to: string) {
    await moveTo(await fileAt(from), to)
    revokeObjectUrl(from)
  },

  /** Deletes a file, or a folder if it is empty. */
  async delete(path: string) {
    const { folder, name } = await parentFolderOf(path)
    await folder.removeEntry(name)
    revokeObjectUrl(path)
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

  read: readFileAt,

  /** Returns a URL for images and players. Web addresses are returned unchanged. */
  url: async (path: string) => (path.startsWith('/') ? objectUrlOf(path) : path),

  /** `name` is the file's name in the other app, if it should differ. */
  openWithSystem: (path: string, name?: string) => fileExport.open(path, name),

  /** Shows a folder, or the folder of a file. Resolves when the user closes it. */
  async showFolder(path: string) {
    const { showFolder } = await import('./FolderScreen')
    await showFolder(path)
  },
}
