// Starts the app on the stand-in back end, with whatever is missing or stale made first.
import { buildIfStale } from './build.js'
import { installPackages } from './prepare.js'

installPackages()
buildIfStale()

const { runnerImport } = await import('vite')
const { module } = await runnerImport('./stand-in/main.ts')
const { PORT, HOST } = process.env
const { server } = module.start(Number(PORT || 8080), { host: HOST || undefined })
server.on('error', ({ message }) => {
  console.error(`${message}\nThe settings PORT and HOST choose another address.`)
  process.exit(1)
})
