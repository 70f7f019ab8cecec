import { execFileSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { run } from './prepare.js'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** The setting CHROMIUM, or what PATH has. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  const folders = (process.env.PATH ?? '').split(delimiter)
  return folders.flatMap((folder) => names.map((name) => join(folder, name))).find((path) => existsSync(path))
}

/** The tests run in Chromium with a Chinese font; where the machine lets us, both are installed. */
export function installChromium() {
  if (!findChromium()) {
    installSystemPackages('chromium')
    if (!findChromium()) throw new Error('The tests need Chromium. Install it, or name its path in the setting CHROMIUM.')
  }
  if (process.platform === 'linux' && !hasChineseFont()) installSystemPackages('fonts-noto-cjk')
}

function hasChineseFont() {
  try {
    return execFileSync('fc-list', [':lang=zh'], { encoding: 'utf8' }).trim() !== ''
  } catch {
    return false
  }
}

function installSystemPackages(name) {
  if (process.platform !== 'linux' || process.getuid() !== 0) return
  try {
    run('apt-get', ['update', '-qq'])
    run('apt-get', ['install', '-y', '-qq', name])
  } catch {
    console.warn(`${name} could not be installed.`)
  }
}
