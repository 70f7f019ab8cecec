import { accountStore } from '../../core/account/accountStore'
import { files } from '../../platform/files'
import { copyName } from './fileNames'

const storeName = 'bigFiles'

/** A signed address changes in its query only. */
const withoutQuery = (url: string) => url.split('?')[0]!

const readSources = (): Record<string, string> => JSON.parse((accountStore.get(storeName) as string | null) ?? '{}')
const keepSources = (sources: Record<string, string>) => void accountStore.set(storeName, JSON.stringify(sources))

/** Where each big file on the phone came from, so that one is not taken for another of the same name. */
export const BigFiles = {
  /** The path of the file from this address: under its own name, unless another file has that. */
  async placeFor(url: string, folder: string, name: string): Promise<string> {
    const source = withoutQuery(url)
    for (let copy = 0; ; copy++) {
      const path = `${folder}/${copyName(name, copy)}`
      const isTaken = await files.exists(path)
      const sources = readSources()
      if (sources[path] === source) return path
      if (isTaken || sources[path]) continue
      keepSources({ ...sources, [path]: source })
      return path
    }
  },

  forgetAll: () => accountStore.remove(storeName),

  /** It has not come. */
  forget(path: string) {
    const { [path]: _, ...others } = readSources()
    keepSources(others)
  },
}
