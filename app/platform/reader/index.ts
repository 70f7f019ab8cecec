import { Signal } from '../signal'
import { type BigFile, upload } from './upload'

/** 1 to share the document at this path, 2 to download it. */
const menuTaps = new Signal<{ choice: 1 | 2; path: string }>()

let lastUpload: Promise<unknown> = Promise.resolve()

export const reader = {
  /** A status text. Nothing has to be loaded here, so nobody is told that it was. */
  init: async () => '',

  /** Shows a document under its own name. */
  async open(path: string, name?: string) {
    const { showDocument } = await import('./DocumentScreen')
    void showDocument(path, { name, onMenu: (choice) => menuTaps.fire({ choice, path }) })
  },
  onMenu: menuTaps.on,

  /** Rejects when it has failed. One upload follows the other; `signal` ends it. */
  uploadBigFile(file: BigFile, onProgress?: (percent: number) => void, signal?: AbortSignal): Promise<void> {
    const stored = lastUpload.then(() => upload(file, onProgress, signal))
    lastUpload = stored.catch(() => {})
    return stored
  },
}
