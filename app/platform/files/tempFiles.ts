import { draftsFolder, folderAt } from './disk'

export const tempFolder = '/temp'
const weekMs = 7 * 24 * 3600_000

export type IsNeeded = (path: string) => boolean
const nothingIsNeeded: IsNeeded = () => false

/** Deletes old files, and folders that contained nothing else. Resolves to whether there was anything to delete. */
async function removeOld(
  folder: FileSystemDirectoryHandle,
  path: string,
  modifiedBefore: number,
  isNeeded = nothingIsNeeded,
): Promise<boolean> {
  let hasOld = false
  for await (const [name, handle] of folder as unknown as AsyncIterable<[string, FileSystemHandle]>) {
    try {
      const entryPath = `${path.replace(/\/$/, '')}/${name}`
      const isOld =
        handle.kind === 'file'
          ? !isNeeded(entryPath) && (await (handle as FileSystemFileHandle).getFile()).lastModified < modifiedBefore
          : await removeOld(handle as FileSystemDirectoryHandle, entryPath, modifiedBefore, isNeeded)
      if (!isOld) continue
      await folder.removeEntry(name)
    } catch {} // the entry was deleted meanwhile, is in use, or is a folder with newer files
    hasOld = true
  }
  return hasOld
}

async function deleteOldFiles(path: string, modifiedBefore: number, isNeeded?: IsNeeded) {
  await removeOld(await draftsFolder(), '/', modifiedBefore)
  await removeOld(await folderAt(path, true), path, modifiedBefore, isNeeded)
}

/** Deletes unfinished drafts and unneeded temporary files that are older than a week. */
export const deleteOldTempFiles = (isNeeded?: IsNeeded, modifiedBefore = Date.now() - weekMs) =>
  deleteOldFiles(tempFolder, modifiedBefore, isNeeded)

/** Deletes everything that exists now, except needed files. */
export const clearDisk = (isNeeded?: IsNeeded) => deleteOldFiles('/', Date.now(), isNeeded)
