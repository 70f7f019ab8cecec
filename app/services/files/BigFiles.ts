import { accountStore } from '../../core/account/accountStore'
import { files } from '../../platform/files'
import { numberedFileName } from './fileNames'

const storeName = 'bigFiles'

/** A URL that is signed again differs only in its query. */
const withoutQuery = (url: string) => url.split('?')[0]!

const readSources = (): Record<string, string> => JSON.parse((accountStore.get(storeName) as string | null) ?? '{}')
const storeSources = (sources: Record<string, string>) => void accountStore.set(storeName, JSON.stringify(sources))

/** Stores the URL of each big file on the phone, to tell files with the same name apart. */
export const BigFiles = {
  /** Resolves to the path for the file of a URL. A number is added to its name if another file has that name. */
  async reservePath(url: string, folder: string, name: string): Promise<string> {
    const source = withoutQuery(url)
    for (let copyNumber = 0; ; copyNumber++) {
      const path = `${folder}/${numberedFileName(name, copyNumber)}`
      const isTaken = await files.exists(path)
      const sources = readSources()
      if (sources[path] === source) return path
      if (isTaken || sources[path]) continue
      storeSources({ ...sources, [path]: source })
      return path
    }
  },

  forgetAll: () => accountStore.remove(storeName),

  /** Called if the download has failed. */
  forget(path: string) {
    const { [path]: _, ...remainingSources } = readSources()
    storeSources(remainingSources)
  },
}
