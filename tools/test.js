// Checks types and style, and runs the tests: all, or those of the folders that are named.
import { installPackages, run } from './prepare.js'

installPackages()
const { findChromium, installChromium } = await import('./chromium.js')
installChromium()
process.env.CHROMIUM = findChromium()

const folders = process.argv.slice(2)
if (folders.length === 0) {
  run('npx', ['tsc'])
  run('npx', ['biome', 'check', '--error-on-warnings'])
}
run('npx', ['vitest', 'run', ...folders])
