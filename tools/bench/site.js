// Serves the pages in a separate thread, so that the measurements don't delay them.
import { parentPort, workerData } from 'node:worker_threads'
import { runnerImport } from 'vite'

const { module: standIn } = await runnerImport('./stand-in/main.ts')
const { server, world } = standIn.start(workerData.port, { folder: workerData.folder, quiet: true })
server.once('listening', () => parentPort.postMessage(world.people.users[0].mobile))
