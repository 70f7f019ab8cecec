import { files } from './files'
import { bell, take } from './serviceWorker/mailbox'
import { Signal } from './signal'

/** Images and videos, by their paths. */
export const sharedMedia = new Signal<string[]>()
/** The name of any other file; `realPath` finds the file. */
export const sharedTexts = new Signal<string>()

const paths = new Set<string>()
const waiting = { media: [] as string[], texts: [] as string[] }
let reading = Promise.resolve()
const listeners = new Set<(text: string) => void>()

/** Two files of one name lie side by side. */
async function freePath(name: string): Promise<string> {
  const folder = await files.tempDir()
  const [, stem, ending] = /^(.*?)(\.[^.]*)?$/.exec(name.replace(/^.*[/\\]/, '') || '文件')!
  for (let count = 1; ; count++) {
    const path = `${folder}/${stem}${count > 1 ? ` (${count})` : ''}${ending ?? ''}`
    if (!(await files.exists(path))) return path
  }
}

async function read() {
  for (const letter of await take('sharedIn')) {
    for (const file of (await letter.formData()).getAll('files') as File[]) {
      const path = await freePath(file.name)
      await files.write(path, file)
      paths.add(path)
      waiting[/^(image|video)\//.test(file.type) ? 'media' : 'texts'].push(path)
    }
  }
}

/** One reading at a time: the second finds what the first has brought. */
function readAll(): Promise<void> {
  reading = reading.catch(() => {}).then(read)
  return reading
}

function handOver() {
  const { media, texts } = waiting
  if (media.length) sharedMedia.fire(media.splice(0))
  for (const text of texts.splice(0)) sharedTexts.fire(text)
}

/** The open app says that it is there, and so stays open as it is. A tab of the browser is not where the phone shares to. */
async function hear({ data }: MessageEvent) {
  if (data !== 'sharedIn' || matchMedia('(display-mode: browser)').matches) return
  bell.postMessage('sharedIn seen')
  if (listeners.size === 0) return // kept for the shell, which asks when it opens
  await readAll()
  handOver()
}
bell.addEventListener('message', hear)

export const sharedIn = {
  onMedia: sharedMedia.on,

  onText(handler: (text: string) => void) {
    const forget = sharedTexts.on(handler)
    listeners.add(handler)
    return () => {
      forget()
      listeners.delete(handler)
    }
  },

  /** What the app was opened with, given once. */
  async initialMedia(): Promise<string[]> {
    await readAll()
    return waiting.media.splice(0)
  },

  /** The first text that the app was opened with, given once; the others follow through `onText`. */
  async initialText(): Promise<string | null> {
    await readAll()
    const text = waiting.texts.shift() ?? null
    setTimeout(handOver)
    return text
  },

  realPath: async (text: string) => (paths.has(text) ? text : null),
}
