// Checks that each layer of the app imports only from itself and from lower layers, and no feature from another feature.
import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path/posix'

/** From the lowest layer to the highest. Other files in `app` are above all of them. */
const layers = ['assets', 'platform', 'records', 'core', 'services', 'ui', 'chat-kit', 'features', 'shell']
const levelOf = (folder) => (layers.includes(folder) ? layers.indexOf(folder) : layers.length)

function isRefused(file, imported) {
  const [, folder, feature] = file.split('/')
  const [root, otherFolder, otherFeature] = imported.split('/')
  const isTest = /\.test\.tsx?$/.test(file)
  if (root !== 'app') return !isTest && root !== 'package.json' // otherwise production builds would contain the stand-in's passwords
  if (folder === 'features' && isTest) return false
  if (folder === 'features' && otherFolder === 'features') return feature !== otherFeature
  return levelOf(otherFolder) > levelOf(folder)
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
