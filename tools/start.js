// Starts the app on the stand-in back end, with whatever is missing or stale made first.
import { installPackages } from './prepare.js'

installPackages()
const { buildIfStale } = await import('./build.js')
buildIfStale()

const { runnerImport } = await import('vite')
const { module } = await runnerImport('./stand-in/main.ts')
module.start(Number(process.env.PORT ?? 8080))
