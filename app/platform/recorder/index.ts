import { files } from '../files'
import { Signal } from '../signal'
import { watchLevel } from './level'
import { type Recording, startRecording, stopStream } from './startRecording'

export interface RecorderState {
  message: 'onStart' | 'onStop'
  path: string
  seconds: number
}

export const recorderStates = new Signal<RecorderState>()
const levels = new Signal<number>()

interface Session {
  recording: Recording
  /** Whether the recording has ended. The phone may take the microphone away before `stop`. */
  isOver: boolean
  /** Resolves when the file is complete. */
  saved: Promise<void>
}

let session: Session | undefined

/** Runs starts and stops one after the other, because the user may stop before the microphone is ready. */
let lastStep: Promise<unknown> = Promise.resolve()
function inTurn<T>(step: () => Promise<T>): Promise<T> {
  const turn = lastStep.then(step)
  lastStep = turn.catch(() => {})
  return turn
}

async function begin(path: string, onSaved = (_seconds: number) => {}) {
  if (session && !session.isOver) throw new Error('A recording is running')
  const stream = await navigator.mediaDevices.getUserMedia({ audio: true })
  const recording = startRecording(stream, 'audio')
  const startedAt = performance.now()
  const stopWatchingLevel = watchLevel(stream, (level) => levels.fire(level))
  const newSession: Session = { recording, isOver: false, saved: save() }
  newSession.saved.catch(() => {}) // `end` reports the error
  session = newSession

  async function save() {
    const content = await recording.whole
    const seconds = (performance.now() - startedAt) / 1000
    newSession.isOver = true
    stopWatchingLevel()
    stopStream(stream)
    await files.write(path, content)
    onSaved(seconds)
  }
}

async function end() {
  const endedSession = session
  session = undefined
  if (!endedSession) throw new Error('No recording is running')
  endedSession.recording.stop()
  await endedSession.saved
}

const succeeds = (step: Promise<void>) =>
  step.then(
    () => true,
    () => false,
  )

export const recorder = {
  /** Resolves to whether the recording has started. */
  recordVoice: (path: string) => succeeds(inTurn(() => begin(path))),
  /** Resolves to whether the file is complete. */
  stopRecordVoice: () => succeeds(inTurn(end)),

  async init() {},
  /** Records a voice message. `onState` reports its path. */
  async start() {
    const run = async () => {
      const path = `${await files.tempDir()}/${Date.now()}.mp4`
      await begin(path, (seconds) => recorderStates.fire({ message: 'onStop', path, seconds }))
      recorderStates.fire({ message: 'onStart', path, seconds: 0 })
    }
    await succeeds(inTurn(run))
  },
  stop: async () => void (await succeeds(inTurn(end))),

  onState: recorderStates.on,
  /** The volume, from 0 to 1. */
  onLevel: levels.on,
}
