import { existsSync, readdirSync, statSync, utimesSync, writeFileSync } from 'node:fs'
import { run } from './prepare.js'

const sources = ['app', 'public', 'index.html', 'vite.config.ts', 'package-lock.json', '.env']

/** Stands beside a complete build for development, as old as what went into it. */
const mark = 'dist/development'

/** Builds the app for development: the same code, with an address for every page. */
export function buildIfStale() {
  if (existsSync(mark) && statSync(mark).mtimeMs > Math.max(...sources.map(newest))) return
  console.log('Building the app …')
  const begun = new Date()
  run('npx', ['vite', 'build', '--mode', 'development', '--logLevel', 'error'], { NODE_ENV: 'production' })
  writeFileSync(mark, '')
  utimesSync(mark, begun, begun)
}

function newest(path) {
  if (!statSync(path).isDirectory()) return statSync(path).mtimeMs
  return Math.max(statSync(path).mtimeMs, ...readdirSync(path, { recursive: true }).map((name) => statSync(`${path}/${name}`).mtimeMs))
}
