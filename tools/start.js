// Starts the app on the stand-in back end, with whatever is missing or stale made first.
import { buildIfStale } from './build.js'
import { installPackages } from './prepare.js'

installPackages()
buildIfStale()

const { runnerImport } = await import('vite')
const { module } = await runnerImport('./stand-in/main.ts')
const { server } = module.start(Number(process.env.PORT || 8080))
server.on('error', ({ message }) => {
  console.error(`${message}\nThe setting PORT chooses another port.`)
  process.exit(1)
})
