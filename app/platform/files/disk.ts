/**
 * The disk lives in the origin-private file system, in two trees: "disk" holds what the app sees,
 * "drafts" holds what is still being written, so that a half-written file never stands under its own name.
 */
const tree = async (name: string) => (await navigator.storage.getDirectory()).getDirectoryHandle(name, { create: true })

export const draftsFolder = () => tree('drafts')

/** No path climbs: one that comes from outside stays in the folder it was joined to. */
function namesIn(path: string): string[] {
  const names = path.split('/').filter((name) => name && name !== '.')
  if (!path.startsWith('/') || names.includes('..') || path.includes('\\')) throw new Error(`Not a path of this disk: ${path}`)
  return names
}

export const nameOf = (path: string) => path.slice(path.lastIndexOf('/') + 1)

export async function folderAt(path: string, create = false): Promise<FileSystemDirectoryHandle> {
  let folder = await tree('disk')
  for (const name of namesIn(path)) folder = await folder.getDirectoryHandle(name, { create })
  return folder
}

export async function parentOf(path: string, create = false) {
  const names = namesIn(path)
  const name = names.pop()
  if (!name) throw new Error('The disk itself is no file')
  return { folder: await folderAt(`/${names.join('/')}`, create), name }
}

export async function fileAt(path: string): Promise<FileSystemFileHandle> {
  const { folder, name } = await parentOf(path)
  return folder.getFileHandle(name)
}

export const contentOf = async (path: string): Promise<File> => (await fileAt(path)).getFile()

export interface Entry {
  path: string
  isFolder: boolean
}

export async function entriesOf(path: string): Promise<Entry[]> {
  const folder = await folderAt(path)
  const entries: Entry[] = []
  for await (const [name, handle] of folder as unknown as AsyncIterable<[string, FileSystemHandle]>)
    entries.push({ path: `${path.replace(/\/+$/, '')}/${name}`, isFolder: handle.kind === 'directory' })
  return entries
}

/** Moves a file, in one step, over whatever stands at its new place. */
export async function moveTo(file: FileSystemFileHandle, path: string) {
  const { folder, name } = await parentOf(path, true)
  await (file as FileSystemFileHandle & { move(folder: FileSystemDirectoryHandle, name: string): Promise<void> }).move(folder, name)
  forgetAddress(path)
}

const addresses = new Map<string, string>()

/** One address a file, for as long as the file stays as it is. */
export async function addressOf(path: string): Promise<string> {
  const file = await contentOf(path)
  const address = addresses.get(path) ?? URL.createObjectURL(file)
  addresses.set(path, address)
  return address
}

export function forgetAddress(path: string) {
  URL.revokeObjectURL(addresses.get(path) ?? '')
  addresses.delete(path)
}
