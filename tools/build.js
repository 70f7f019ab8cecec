import { existsSync, readdirSync, statSync, utimesSync, writeFileSync } from 'node:fs'
import { run } from './prepare.js'

const sources = ['app', 'public', 'index.html', 'vite.config.ts', 'package-lock.json', '.env']

/** Not `dist`, which is for production builds. */
export const developmentBuild = 'dist-development'
/** Marks a complete build. Its modification time is the start of the build. */
const completeMark = `${developmentBuild}/complete`

/** Builds the app for development, if a source is newer than the last build. In this build, every page has its own URL. */
export function buildIfStale() {
  if (existsSync(completeMark) && statSync(completeMark).mtimeMs > Math.max(...sources.map(newestChange))) return
  console.log('Building the app …')
  const startedAt = new Date()
  const options = ['--mode', 'development', '--outDir', developmentBuild, '--logLevel', 'error']
  run('npx', ['vite', 'build', ...options], { NODE_ENV: 'production' })
  writeFileSync(completeMark, '')
  utimesSync(completeMark, startedAt, startedAt)
}

function newestChange(path) {
  if (!statSync(path).isDirectory()) return statSync(path).mtimeMs
  return Math.max(statSync(path).mtimeMs, ...readdirSync(path, { recursive: true }).map((name) => statSync(`${path}/${name}`).mtimeMs))
}
