// Finds misspelled names that the compiler can't see: classes that are not in their stylesheet, and CSS properties that nothing sets.
import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path/posix'

const paths = readdirSync('app', { recursive: true }).map((name) => join('app', name.replaceAll('\\', '/')))
const files = new Map(paths.filter((path) => /(?<!\.test)\.(tsx?|css)$/.test(path)).map((path) => [path, readFileSync(path, 'utf8')]))
const namesIn = (text, pattern) => [...text.matchAll(pattern)].map(([, name]) => name)
const properties = new Set(namesIn([...files.values()].join('\n'), /(--[\w-]+)['"]?(?=:|, )/g))

function check(file, kind, names, knownNames) {
  for (const name of names.filter((candidate) => !knownNames.has(candidate))) {
    console.error(`${file}: there is no ${kind} "${name}"`)
    process.exitCode = 1
  }
}

for (const [file, text] of files) {
  check(file, 'property', namesIn(text, /var\((--[\w-]+)/g), properties)
  for (const [, styles, path] of text.matchAll(/import (\w+) from '(\.[^']+\.css)'/g)) {
    const classes = new Set(namesIn(files.get(join(dirname(file), path)), /\.([a-zA-Z][\w-]*)/g))
    check(file, 'class', namesIn(text, new RegExp(`(?<!/)\\b${styles}\\.(?!module)(\\w+)`, 'g')), classes)
  }
}
