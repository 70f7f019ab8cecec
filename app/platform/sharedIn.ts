import { files } from './files'
import { showStorageFull } from './screens/showStorageFull'
import { mailboxChannel, takeFromMailbox } from './serviceWorker/mailbox'
import { Signal } from './signal'

/** Paths of files that were shared while the app was open. */
export const sharedFiles = new Signal<string[]>()

const paths = new Set<string>()
let newPaths: string[] = []
let pendingRead = Promise.resolve()

/** Returns an unused path, because several files can have the same name. */
async function findFreePath(name: string): Promise<string> {
  const folder = await files.tempDir()
  const [, stem, extension] = /^(.*?)(\.[^.]*)?$/.exec(name.replace(/^.*[/\\]/, '') || '文件')!
  for (let count = 1; ; count++) {
    const path = `${folder}/${stem}${count > 1 ? ` (${count})` : ''}${extension ?? ''}`
    if (!(await files.exists(path))) return path
  }
}

/** Ignores images and videos. Earlier versions of the app accepted them, so phones that installed one still offer to share them. */
const isWanted = ({ type }: File) => !/^(image|video)\//.test(type)

/** The phone shares files only with the installed app. Files that arrive in a browser tab come from another website. */
const isBrowserTab = () => matchMedia('(display-mode: browser)').matches

async function readMailbox() {
  const messages = await takeFromMailbox('sharedIn')
  if (isBrowserTab()) return
  let lostCount = 0
  for (const message of messages) {
    for (const file of ((await message.formData()).getAll('files') as File[]).filter(isWanted)) {
      const path = await findFreePath(file.name)
      try {
        await files.write(path, file)
        paths.add(path)
        newPaths.push(path)
      } catch {
        lostCount++
      }
    }
  }
  if (lostCount > 0) void showStorageFull(`${lostCount} 个文件`)
}

/** Returns the paths of all new files, each only once. Parallel calls read one after the other. */
async function takeNewPaths(): Promise<string[]> {
  pendingRead = pendingRead.catch(() => {}).then(readMailbox)
  await pendingRead
  const takenPaths = newPaths
  newPaths = []
  return takenPaths
}

/** Called when files are shared. Tells the service worker that the app is open, so that it doesn't restart the app. */
async function handleMailboxMessage({ data }: MessageEvent) {
  if ((data !== 'sharedIn' && data !== 'sharedIn lost') || isBrowserTab()) return
  mailboxChannel.postMessage('sharedIn seen')
  if (data === 'sharedIn lost') return void showStorageFull('文件')
  if (!sharedFiles.hasListeners) return // the files wait until the shell opens and calls `initialFiles`
  const takenPaths = await takeNewPaths()
  if (takenPaths.length > 0) sharedFiles.fire(takenPaths)
}
mailboxChannel.addEventListener('message', handleMailboxMessage)

export const sharedIn = {
  onFiles: sharedFiles.on,

  /** Paths of the files that were shared before the app was ready, each only once. */
  initialFiles: takeNewPaths,

  realPath: async (text: string) => (paths.has(text) ? text : null),
}
