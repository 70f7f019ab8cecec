// Runs `npm run check` and all tests, or checks the types and runs the tests of the folders that are named.
import { installPackages, run } from './prepare.js'

installPackages()
const { prepareChromium } = await import('./chromium.js')
await prepareChromium()

const folders = process.argv.slice(2)
if (folders.length > 0) run('npx', ['tsc'])
else run('npm', ['run', 'check'])
run('npx', ['vitest', 'run', ...folders])
