import { execFileSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** The setting CHROMIUM, or what PATH has. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  const folders = (process.env.PATH ?? '').split(delimiter)
  return folders.flatMap((folder) => names.map((name) => join(folder, name))).find((path) => existsSync(path))
}

/** The tests run in Chromium with a Chinese font; where the machine lets us, both are installed. */
export function installChromium() {
  if (!findChromium()) installSystemPackage('chromium')
  if (!findChromium()) {
    console.error('The tests need Chromium. Install it, or name its path in the setting CHROMIUM.')
    process.exit(1)
  }
  if (process.platform === 'linux' && !hasChineseFont()) installSystemPackage('fonts-noto-cjk')
}

function hasChineseFont() {
  try {
    return execFileSync('fc-list', [':lang=zh'], { encoding: 'utf8' }).trim() !== ''
  } catch {
    return false
  }
}

function installSystemPackage(name) {
  console.log(`Installing ${name} …`)
  try {
    execFileSync('apt-get', ['update'], { stdio: 'ignore' })
    execFileSync('apt-get', ['install', '-y', name], { stdio: 'ignore' })
  } catch {
    console.warn(`${name} could not be installed.`)
  }
}
