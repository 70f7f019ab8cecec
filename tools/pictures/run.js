// Takes a screenshot of every page in a phone's size, and arranges them on sheets: npm run pictures
// Arguments select pages by parts of their routes: npm run pictures -- customer /login
import { mkdirSync, rmSync } from 'node:fs'
import { installPackages } from '../prepare.js'

installPackages()
const { prepareChromium } = await import('../chromium.js')
await prepareChromium()
const { openPhone } = await import('./phone.js')
const { laySheets } = await import('./sheets.js')
const { createPageArguments } = await import('./arguments.js')

const folder = 'pictures/pages'
const searchWords = process.argv.slice(2)
const { page, close } = await openPhone()
const argumentsOf = await createPageArguments(new URL(page.url()).origin)
rmSync(folder, { recursive: true, force: true })
mkdirSync(folder, { recursive: true })

const pictures = []
let currentPage = ''
page.on('pageerror', ({ message }) => console.error(`${currentPage}: ${message}`))

async function takePicture(name) {
  currentPage = name
  await settle()
  const path = `${folder}/${name.replaceAll('/', '') || 'start'}.png`
  await page.screenshot({ path, scale: 'css' })
  pictures.push({ name, path })
}

/** Waits until no loading indicator is visible, but no longer than three seconds. */
async function settle() {
  await page.waitForTimeout(300)
  const isLoaded = () =>
    ![...document.querySelectorAll('[role=status], [role=progressbar]')].some((sign) => sign.checkVisibility({ visibilityProperty: true }))
  await page.waitForFunction(isLoaded, null, { timeout: 3000 }).catch(() => {})
  await page.waitForTimeout(200)
}

const routes = await page.evaluate(() => Object.keys(window.app.navigator.table))
const isWanted = (route) => searchWords.length === 0 || searchWords.some((word) => route.toLowerCase().includes(word.toLowerCase()))
for (const route of routes.filter(isWanted)) {
  if (route === '/') {
    const tabs = page.locator('nav:has(> [aria-current]) > button')
    for (const [index, label] of (await tabs.allInnerTexts()).entries()) {
      await tabs.nth(index).click()
      await takePicture(`/${label.split('\n').at(-1)}`)
    }
    continue
  }
  await page.evaluate(([name, args]) => void window.app.pushNamed(name, { args }), [route, argumentsOf[route]])
  await takePicture(route)
  await page.evaluate(() => {
    const { navigator } = window.app
    for (const opened of navigator.routes.slice(1).toReversed()) navigator.close(opened)
  })
  // Waits until the page's toast is gone, otherwise the next picture would show it.
  await page
    .locator('[role=alert]')
    .waitFor({ state: 'detached', timeout: 3000 })
    .catch(() => {})
}

const sheets = await laySheets(page.context().browser(), pictures, folder)
console.log(`${pictures.length} pages on ${sheets.length} sheets:\n${sheets.join('\n')}`)
await close()
process.exit()
