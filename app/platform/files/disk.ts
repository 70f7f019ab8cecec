/**
 * Files are in the origin-private file system, in two folders: "disk" has the complete files, and "drafts" those that are still
 * being written.
 */
const rootFolder = async (name: string) => (await navigator.storage.getDirectory()).getDirectoryHandle(name, { create: true })

export const draftsFolder = () => rootFolder('drafts')

/** Splits a path into its names. Refuses "..", so that a path from outside can't leave its folder. */
function namesIn(path: string): string[] {
  const names = path.split('/').filter((name) => name && name !== '.')
  if (!path.startsWith('/') || names.includes('..') || path.includes('\\')) throw new Error(`Not a path of this disk: ${path}`)
  return names
}

export const fileNameOf = (path: string) => path.slice(path.lastIndexOf('/') + 1)

export async function folderAt(path: string, create = false): Promise<FileSystemDirectoryHandle> {
  let folder = await rootFolder('disk')
  for (const name of namesIn(path)) folder = await folder.getDirectoryHandle(name, { create })
  return folder
}

export async function parentFolderOf(path: string, create = false) {
  const names = namesIn(path)
  const name = names.pop()
  if (!name) throw new Error('The disk itself is no file')
  return { folder: await folderAt(`/${names.join('/')}`, create), name }
}

export async function fileAt(path: string): Promise<FileSystemFileHandle> {
  const { folder, name } = await parentFolderOf(path)
  return folder.getFileHandle(name)
}

export const readFileAt = async (path: string): Promise<File> => (await fileAt(path)).getFile()

export interface DiskEntry {
  path: string
  isFolder: boolean
}

export async function listFolder(path: string): Promise<DiskEntry[]> {
  const folder = await folderAt(path)
  const entries: DiskEntry[] = []
  for await (const [name, handle] of folder as unknown as AsyncIterable<[string, FileSystemHandle]>)
    entries.push({ path: `${path.replace(/\/+$/, '')}/${name}`, isFolder: handle.kind === 'directory' })
  return entries
}

/** Moves a file. A file at the new path is replaced in one step. */
export async function moveTo(file: FileSystemFileHandle, path: string) {
  const { folder, name } = await parentFolderOf(path, true)
  await (file as FileSystemFileHandle & { move(folder: FileSystemDirectoryHandle, name: string): Promise<void> }).move(folder, name)
  revokeObjectUrl(path)
}

const objectUrls = new Map<string, string>()

/** Returns an object URL, which stays the same until the file changes. */
export async function objectUrlOf(path: string): Promise<string> {
  const file = await readFileAt(path)
  const objectUrl = objectUrls.get(path) ?? URL.createObjectURL(file)
  objectUrls.set(path, objectUrl)
  return objectUrl
}

export function revokeObjectUrl(path: string) {
  URL.revokeObjectURL(objectUrls.get(path) ?? '')
  objectUrls.delete(path)
}
