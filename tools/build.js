import { existsSync, readdirSync, statSync, utimesSync, writeFileSync } from 'node:fs'
import { run } from './prepare.js'

const sources = ['app', 'public', 'index.html', 'vite.config.ts', 'package-lock.json', '.env']

/** Apart from `dist`, which is for the shop. */
export const developmentBuild = 'dist-development'
/** Stands beside a complete build, as old as what went into it. */
const mark = `${developmentBuild}/complete`

/** Builds the app for development: the same code, with an address for every page. */
export function buildIfStale() {
  if (existsSync(mark) && statSync(mark).mtimeMs > Math.max(...sources.map(newest))) return
  console.log('Building the app …')
  const begun = new Date()
  const options = ['--mode', 'development', '--outDir', developmentBuild, '--logLevel', 'error']
  run('npx', ['vite', 'build', ...options], { NODE_ENV: 'production' })
  writeFileSync(mark, '')
  utimesSync(mark, begun, begun)
}

function newest(path) {
  if (!statSync(path).isDirectory()) return statSync(path).mtimeMs
  return Math.max(statSync(path).mtimeMs, ...readdirSync(path, { recursive: true }).map((name) => statSync(`${path}/${name}`).mtimeMs))
}
