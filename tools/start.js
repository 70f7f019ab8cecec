// Starts the app with the stand-in back end. First installs packages and builds the app, if needed.
import { buildIfStale } from './build.js'
import { installPackages } from './prepare.js'

installPackages()
buildIfStale()

const { runnerImport } = await import('vite')
const { module } = await runnerImport('./stand-in/main.ts')
const { PORT, HOST } = process.env
const { server } = module.start(Number(PORT || 8080), { host: HOST || undefined })
server.on('error', ({ message }) => {
  console.error(`${message}\nTo use another address, set the environment variables PORT and HOST.`)
  process.exit(1)
})
