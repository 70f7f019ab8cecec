import { Signal } from '../signal'
import { upload } from './upload'

export { notStarted, type UploadState } from './upload'

/** 1 to share the document at this path, 2 to download it. */
const menuTaps = new Signal<{ choice: 1 | 2; path: string }>()

export const reader = {
  /** Returns a status text. It is always empty, because nothing has to be loaded. */
  init: async () => '',

  /** Shows a document. `name` is the title, if it differs from the file's name. */
  async open(path: string, name?: string) {
    const { showDocument } = await import('./DocumentScreen')
    void showDocument(path, { name, onMenu: (choice) => menuTaps.fire({ choice, path }) })
  },
  onMenu: menuTaps.on,

  uploadBigFile: upload,
}
