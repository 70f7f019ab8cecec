// Runs `npm run check` and all tests. With folders as arguments: checks the types, and runs only the tests in these folders.
import { installPackages, run } from './prepare.js'

installPackages()
const { prepareChromium } = await import('./chromium.js')
await prepareChromium()

const folders = process.argv.slice(2)
if (folders.length > 0) run('npx', ['tsc'])
else run('npm', ['run', 'check'])
run('npx', ['vitest', 'run', ...folders])
