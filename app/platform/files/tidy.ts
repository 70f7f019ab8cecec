import { draftsFolder, folderAt } from './disk'

export const temporary = '/temp'
const week = 7 * 24 * 3600_000

export type IsNeeded = (path: string) => boolean
const nothingIsNeeded: IsNeeded = () => false

/** Answers whether anything went. Folders go with what was in them. */
async function removeOld(folder: FileSystemDirectoryHandle, path: string, before: number, isNeeded = nothingIsNeeded): Promise<boolean> {
  let isLighter = false
  for await (const [name, handle] of folder as unknown as AsyncIterable<[string, FileSystemHandle]>) {
    try {
      const place = `${path.replace(/\/$/, '')}/${name}`
      const isOld =
        handle.kind === 'file'
          ? !isNeeded(place) && (await (handle as FileSystemFileHandle).getFile()).lastModified < before
          : await removeOld(handle as FileSystemDirectoryHandle, place, before, isNeeded)
      if (!isOld) continue
      await folder.removeEntry(name)
    } catch {} // gone meanwhile, still in use, or a folder that holds something newer
    isLighter = true
  }
  return isLighter
}

async function removeOlder(path: string, before: number, isNeeded?: IsNeeded) {
  await removeOld(await draftsFolder(), '/', before)
  await removeOld(await folderAt(path, true), path, before, isNeeded)
}

/** Temporary files and broken-off drafts stay for a week, and longer where they are needed. */
export const tidy = (isNeeded?: IsNeeded, before = Date.now() - week) => removeOlder(temporary, before, isNeeded)

/** Of what is here now, only that stays which is needed. */
export const clearDisk = (isNeeded?: IsNeeded) => removeOlder('/', Date.now(), isNeeded)
