import { Signal } from '../signal'
import { type BigFile, upload } from './upload'

/** 1 to share the open document, 2 to download it. */
export const menuTaps = new Signal<1 | 2>()

let lastUpload: Promise<unknown> = Promise.resolve()

export const reader = {
  /** A status text. Nothing has to be loaded here, so nobody is told that it was. */
  init: async () => '',

  /** Resolves when the document shows, under its own name. */
  async open(path: string, name?: string): Promise<string> {
    const { showDocument } = await import('./DocumentScreen')
    void showDocument(path, { name, onMenu: (choice) => menuTaps.fire(choice) })
    return 'opened'
  },
  onMenu: menuTaps.on,

  /** Takes the file, its target and the right to write there as JSON text. One upload follows the other; `signal` ends it. */
  async uploadBigFile(order: string, onProgress?: (percent: number) => void, signal?: AbortSignal): Promise<string> {
    const answer = lastUpload.then(async () => {
      await upload(JSON.parse(order) as BigFile, onProgress, signal)
      return 'success'
    })
    lastUpload = answer.catch(() => {})
    return answer.catch(() => 'fail')
  },
}
