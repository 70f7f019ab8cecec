// Runs `npm run check`, and then all tests, or only those in the folders given as arguments.
import { installPackages, run } from './prepare.js'

installPackages()
const { prepareChromium } = await import('./chromium.js')
await prepareChromium()

run('npm', ['run', 'check'])
run('npx', ['vitest', 'run', ...process.argv.slice(2)])
