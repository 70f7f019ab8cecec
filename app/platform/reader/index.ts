import { Signal } from '../signal'
import { type BigFile, upload } from './upload'

/** 1 to share the document at this path, 2 to download it. */
const menuTaps = new Signal<{ choice: 1 | 2; path: string }>()

let lastUpload: Promise<unknown> = Promise.resolve()

export const reader = {
  /** Returns a status text. It is always empty, because nothing has to be loaded. */
  init: async () => '',

  /** Shows a document. `name` is the title, if it differs from the file's name. */
  async open(path: string, name?: string) {
    const { showDocument } = await import('./DocumentScreen')
    void showDocument(path, { name, onMenu: (choice) => menuTaps.fire({ choice, path }) })
  },
  onMenu: menuTaps.on,

  /** Uploads one file after the other. Rejects if the upload fails, or `signal` cancels it. */
  uploadBigFile(file: BigFile, onProgress?: (percent: number) => void, signal?: AbortSignal): Promise<void> {
    const uploaded = lastUpload.then(() => upload(file, onProgress, signal))
    lastUpload = uploaded.catch(() => {})
    return uploaded
  },
}
