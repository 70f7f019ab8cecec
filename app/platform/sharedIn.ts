import { files } from './files'
import { tellLost } from './screens/tellLost'
import { bell, take } from './serviceWorker/mailbox'
import { Signal } from './signal'

/** Files that came while the app was open, by their paths. */
export const sharedFiles = new Signal<string[]>()

const paths = new Set<string>()
let waiting: string[] = []
let reading = Promise.resolve()

/** Two files of one name lie side by side. */
async function freePath(name: string): Promise<string> {
  const folder = await files.tempDir()
  const [, stem, ending] = /^(.*?)(\.[^.]*)?$/.exec(name.replace(/^.*[/\\]/, '') || '文件')!
  for (let count = 1; ; count++) {
    const path = `${folder}/${stem}${count > 1 ? ` (${count})` : ''}${ending ?? ''}`
    if (!(await files.exists(path))) return path
  }
}

/** Pictures and videos are no documents: an older install still offers the app for them. */
const isWanted = ({ type }: File) => !/^(image|video)\//.test(type)

/** What comes to a tab of the browser is nothing that the phone's user has shared: another site has sent it. */
const isTab = () => matchMedia('(display-mode: browser)').matches

async function read() {
  const letters = await take('sharedIn')
  if (isTab()) return
  let lost = 0
  for (const letter of letters) {
    for (const file of ((await letter.formData()).getAll('files') as File[]).filter(isWanted)) {
      const path = await freePath(file.name)
      try {
        await files.write(path, file)
        paths.add(path)
        waiting.push(path)
      } catch {
        lost++
      }
    }
  }
  if (lost > 0) void tellLost(`${lost} 个文件`)
}

/** All that has come, given once. One reading at a time: the second finds what the first has brought. */
async function takeAll(): Promise<string[]> {
  reading = reading.catch(() => {}).then(read)
  await reading
  const taken = waiting
  waiting = []
  return taken
}

/** The open app says that it is there, and so stays open as it is. */
async function hear({ data }: MessageEvent) {
  if ((data !== 'sharedIn' && data !== 'sharedIn lost') || isTab()) return
  bell.postMessage('sharedIn seen')
  if (data === 'sharedIn lost') return void tellLost('文件')
  if (!sharedFiles.isHeard) return // kept for the shell, which asks when it opens
  const taken = await takeAll()
  if (taken.length > 0) sharedFiles.fire(taken)
}
bell.addEventListener('message', hear)

export const sharedIn = {
  onFiles: sharedFiles.on,

  /** What the app was opened with, given once. */
  initialFiles: takeAll,

  realPath: async (text: string) => (paths.has(text) ? text : null),
}
