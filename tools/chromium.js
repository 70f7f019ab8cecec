import { execFileSync, spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium } from 'playwright'

const executableNames = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** Looks on PATH, in the usual folders of macOS and Windows, and where Playwright installs its browser. */
function installedBrowsers() {
  const folders = (process.env.PATH ?? '').split(delimiter)
  const paths = [
    ...folders.flatMap((folder) => executableNames.map((name) => join(folder, name))),
    '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
    '/Applications/Chromium.app/Contents/MacOS/Chromium',
    join(process.env.PROGRAMFILES ?? '', 'Google/Chrome/Application/chrome.exe'),
    chromium.executablePath(),
  ]
  return paths.filter((path) => existsSync(path))
}

/** The browser in the environment variable CHROMIUM, or the first that is installed. */
export const findChromium = () => process.env.CHROMIUM || installedBrowsers()[0]

/** Installs Chromium and a Chinese font, if they are missing. The tests need both. */
export async function prepareChromium() {
  process.env.CHROMIUM = (await findWorkingBrowser()) ?? ''
  if (!process.env.CHROMIUM) {
    console.error('No working Chromium was found. Install Chrome, or set the environment variable CHROMIUM to the path of a browser.')
    process.exit(1)
  }
  if (process.platform === 'linux' && !hasChineseFont()) installSystemPackage('fonts-noto-cjk')
}

/** Finds or installs a browser that starts. Some are installed but don't work, such as Ubuntu's package, which is empty. */
async function findWorkingBrowser() {
  if (process.env.CHROMIUM) return firstWorking([process.env.CHROMIUM])
  for (const install of [() => {}, installFromDebian, installFromPlaywright]) {
    install()
    const path = await firstWorking(installedBrowsers())
    if (path) return path
  }
}

async function firstWorking(paths) {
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
