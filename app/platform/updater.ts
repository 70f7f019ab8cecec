import { downloads } from './downloads'
import { files } from './files'
import { checksumOf } from './files/checksumOf'
import { showTextWhileWaiting } from './screens/screen'
import { newerBuild } from './serviceWorker/newerBuild'
import { Signal } from './signal'
import { chooseOutcome } from './simulation/chooseOutcome'

export interface UpdateEvent {
  status: 'downloading' | 'installing' | 'alreadyRunning' | 'permissionNotGranted' | 'internalError' | 'downloadError' | 'checksumError'
  /** The percentage while downloading, or '' if unknown. */
  value: string
}

interface Package {
  url: string
  /** Empty if the back end has sent no checksum. */
  md5: string
  fileName: string
}

export const updateEvents = new Signal<UpdateEvent>()
const report = (status: UpdateEvent['status'], value = '') => updateEvents.fire({ status, value })

let isRunning = false

async function fetchPackage(url: string, path: string) {
  report('downloading')
  let lastPercent = ''
  return downloads.toFile(url, path, {
    onProgress(received, total) {
      const percent = total > 0 ? String(Math.floor((received / total) * 100)) : ''
      if (percent !== lastPercent) report('downloading', percent)
      lastPercent = percent
    },
  })
}

const hasChecksum = async (path: string, md5: string) => !md5 || (await checksumOf(await files.read(path))) === md5.toLowerCase()

/** Simulates the phone's installer. What it installs is the newest build of this web app. */
async function install(fileName: string) {
  const text = `${fileName} 已下载并通过校验，安装后应用将重新打开`
  const outcome = await chooseOutcome('模拟系统安装', { install: '安装', cancel: '取消' }, { text })
  if (outcome === 'install') await showTextWhileWaiting('正在安装…', newerBuild.open())
}

async function update({ url, md5, fileName }: Package) {
  const path = `${await files.tempDir()}/${fileName}`
  if ((await fetchPackage(url, path)) !== 'done') return report('downloadError')
  const isValid = await hasChecksum(path, md5)
  await files.delete(path)
  if (!isValid) return report('checksumError')
  report('installing')
  await install(fileName)
}

export const updater = {
  onEvent: updateEvents.on,

  async start(updatePackage: Package) {
    if (isRunning) return report('alreadyRunning')
    isRunning = true
    try {
      await update(updatePackage)
    } catch {
      report('internalError')
    } finally {
      isRunning = false
    }
  },
}
