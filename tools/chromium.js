import { execFileSync, spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium } from 'playwright'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** On PATH, where a Mac and Windows have it, and where Playwright keeps its own. */
function installedBrowsers() {
  const folders = (process.env.PATH ?? '').split(delimiter)
  const places = [
    ...folders.flatMap((folder) => names.map((name) => join(folder, name))),
    '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
    '/Applications/Chromium.app/Contents/MacOS/Chromium',
    join(process.env.PROGRAMFILES ?? '', 'Google/Chrome/Application/chrome.exe'),
    chromium.executablePath(),
  ]
  return places.filter((path) => existsSync(path))
}

/** The setting CHROMIUM, or the first that is installed. */
export const findChromium = () => process.env.CHROMIUM || installedBrowsers()[0]

/** The tests run in Chromium with a Chinese font. What is missing is installed, where the machine lets us. */
export async function prepareChromium() {
  process.env.CHROMIUM = (await startingBrowser()) ?? ''
  if (!process.env.CHROMIUM) {
    console.error('The tests need Chromium, and none starts here. Install Chrome, or name a browser that starts in the setting CHROMIUM.')
    process.exit(1)
  }
  if (process.platform === 'linux' && !hasChineseFont()) installSystemPackage('fonts-noto-cjk')
}

/** Some are there and don't start: Ubuntu's package, for one, has no browser in it. */
async function startingBrowser() {
  if (process.env.CHROMIUM) return firstToStart([process.env.CHROMIUM])
  for (const install of [() => {}, installFromDebian, installFromPlaywright]) {
    install()
    const path = await firstToStart(installedBrowsers())
    if (path) return path
  }
}

async function firstToStart(paths) {
  for (const executablePath of paths) {
    const browser = await chromium.launch({ executablePath }).catch(() => null)
    await browser?.close()
    if (browser) return executablePath
  }
}

function installFromDebian() {
  const isDebian = existsSync('/etc/os-release') && /^ID=debian$/m.test(readFileSync('/etc/os-release', 'utf8'))
  if (isDebian) installSystemPackage('chromium')
}

function installFromPlaywright() {
  const libraries = process.platform === 'linux' && process.getuid() === 0 ? ['--with-deps'] : []
  spawnSync('npx', ['playwright', 'install', ...libraries, 'chromium'], { stdio: 'inherit', shell: process.platform === 'win32' })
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
