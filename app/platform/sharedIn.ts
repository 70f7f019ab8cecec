import { files } from './files'
import { showStorageFull } from './screens/showStorageFull'
import { mailboxChannel, takeFromMailbox } from './serviceWorker/mailbox'
import { Signal } from './signal'

/** Paths of files that were shared while the app was open. */
export const sharedFiles = new Signal<string[]>()

const paths = new Set<string>()
let newPaths: string[] = []
let reading = Promise.resolve()

/** Returns an unused path, because several files can have the same name. */
async function freePath(name: string): Promise<string> {
  const folder = await files.tempDir()
  const [, stem, ending] = /^(.*?)(\.[^.]*)?$/.exec(name.replace(/^.*[/\\]/, '') || '文件')!
  for (let count = 1; ; count++) {
    const path = `${folder}/${stem}${count > 1 ? ` (${count})` : ''}${ending ?? ''}`
    if (!(await files.exists(path))) return path
  }
}

/** Ignores images and videos. Earlier versions of the app accepted them, so phones that installed one still offer to share them. */
const isWanted = ({ type }: File) => !/^(image|video)\//.test(type)

/** The phone shares files only with the installed app. Files that arrive in a browser tab come from another website. */
const isTab = () => matchMedia('(display-mode: browser)').matches

async function read() {
  const messages = await takeFromMailbox('sharedIn')
  if (isTab()) return
  let lost = 0
  for (const message of messages) {
    for (const file of ((await message.formData()).getAll('files') as File[]).filter(isWanted)) {
      const path = await freePath(file.name)
      try {
        await files.write(path, file)
        paths.add(path)
        newPaths.push(path)
      } catch {
        lost++
      }
    }
  }
  if (lost > 0) void showStorageFull(`${lost} 个文件`)
}

/** Returns the paths of all new files, each only once. Parallel calls read one after the other. */
async function takeAll(): Promise<string[]> {
  reading = reading.catch(() => {}).then(read)
  await reading
  const taken = newPaths
  newPaths = []
  return taken
}

/** Called when files are shared. Tells the service worker that the app is open, so that it doesn't restart the app. */
async function handleBell({ data }: MessageEvent) {
  if ((data !== 'sharedIn' && data !== 'sharedIn lost') || isTab()) return
  mailboxChannel.postMessage('sharedIn seen')
  if (data === 'sharedIn lost') return void showStorageFull('文件')
  if (!sharedFiles.isHeard) return // the shell calls `initialFiles` when it opens
  const taken = await takeAll()
  if (taken.length > 0) sharedFiles.fire(taken)
}
mailboxChannel.addEventListener('message', handleBell)

export const sharedIn = {
  onFiles: sharedFiles.on,

  /** Paths of the files that were shared before the app was ready, each only once. */
  initialFiles: takeAll,

  realPath: async (text: string) => (paths.has(text) ? text : null),
}
