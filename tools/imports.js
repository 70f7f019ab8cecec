// Refuses imports through the walls of the app: its folders stand one upon another, the features side by side.
import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path/posix'

/** From the ground up. What else lies in `app` stands above them all. */
const floors = ['assets', 'platform', 'records', 'core', 'services', 'ui', 'chat-kit', 'features', 'shell']
const heightOf = (folder) => (floors.includes(folder) ? floors.indexOf(folder) : floors.length)

function isRefused(file, imported) {
  const [, folder, feature] = file.split('/')
  const [root, otherFolder, otherFeature] = imported.split('/')
  const isTest = /\.test\.tsx?$/.test(file)
  if (root !== 'app') return !isTest && root !== 'package.json' // else the build for the shop has the stand-in's passwords in it
  if (folder === 'features' && isTest) return false
  if (folder === 'features' && otherFolder === 'features') return feature !== otherFeature
  return heightOf(otherFolder) > heightOf(folder)
}

for (const name of readdirSync('app', { recursive: true })) {
  if (!/\.(tsx?|css)$/.test(name)) continue
  const file = join('app', name.replaceAll('\\', '/'))
  for (const [, path] of readFileSync(file, 'utf8').matchAll(/\b(?:from|import|glob|URL)\b[\s(]*['"`](\.[^'"`]*)/g)) {
    if (!isRefused(file, join(dirname(file), path))) continue
    console.error(`${file} must not import ${path}`)
    process.exitCode = 1
  }
}
