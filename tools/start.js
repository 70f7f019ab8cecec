// Starts the app on the stand-in back end, with whatever is missing or stale made first.
import { buildIfStale } from './build.js'
import { installPackages } from './prepare.js'

installPackages()
buildIfStale()

const { runnerImport } = await import('vite')
const { module } = await runnerImport('./stand-in/main.ts')
module.start(Number(process.env.PORT ?? 8080))
