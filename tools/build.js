import { existsSync, readdirSync, statSync } from 'node:fs'
import { run } from './prepare.js'

const sources = ['app', 'public', 'index.html', 'vite.config.ts', 'package-lock.json', '.env']

/** Builds the app for development: the same code, with an address for every page. */
export function buildIfStale() {
  const built = 'dist/index.html'
  if (existsSync(built) && statSync(built).mtimeMs > Math.max(...sources.map(newest))) return
  console.log('Building the app …')
  run('npx', ['vite', 'build', '--mode', 'development', '--logLevel', 'error'], { NODE_ENV: 'production' })
}

function newest(path) {
  if (!statSync(path).isDirectory()) return statSync(path).mtimeMs
  return Math.max(statSync(path).mtimeMs, ...readdirSync(path, { recursive: true }).map((name) => statSync(`${path}/${name}`).mtimeMs))
}
