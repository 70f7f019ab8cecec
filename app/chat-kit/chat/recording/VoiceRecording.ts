import { observable } from 'mobx'
import { showTextToast } from '../../../core/pages/toast'
import { audio } from '../../../platform/audio'
import { permissions } from '../../../platform/permissions'
import { type RecorderState, recorder } from '../../../platform/recorder'
import { askPermission } from '../../../ui/permissions/askPermission'

const maxDurationMs = 58_000
const minDurationMs = 1_000

/** Starts the recorder. Returns a function that stops it and resolves to the recording. */
function startRecorder(onLevel: (level: number) => void) {
  let path = ''
  let finalState: RecorderState | undefined
  const cleanups = [
    recorder.onLevel(onLevel),
    recorder.onState((state) => {
      if (state.message === 'onStart') path = state.path
      else if (state.path === path) finalState = state
    }),
  ]
  void recorder.start()
  return async () => {
    await recorder.stop()
    for (const cleanUp of cleanups) cleanUp()
    return finalState
  }
}

/** Records a voice message on each press of the button. Sends each recording at most once, however the press ends. */
export class VoiceRecording {
  @observable accessor isRecording = false
  /** Whether releasing the button now would cancel the message, because the finger has moved away. */
  @observable accessor isLeaving = false
  /** Volume from 0 to 1. */
  @observable accessor level = 0
  private isHeld = false
  private startedAt = 0
  private limitTimer: ReturnType<typeof setTimeout> | undefined
  private stopRecorder: ReturnType<typeof startRecorder> = async () => undefined

  constructor(private readonly send: (path: string, seconds: number) => void) {}

  /** Called when the button is pressed. Asks for the microphone permission first if necessary. */
  async hold() {
    this.isHeld = true
    const isAllowed = (await permissions.status('microphone')) === 'granted'
    // After the prompt, the user has to press the button again.
    if (!isAllowed) await askPermission('microphone')
    else if (this.isHeld) this.begin()
  }

  begin() {
    if (this.isRecording) return
    audio.silence()
    this.isRecording = true
    this.isLeaving = false
    this.startedAt = Date.now()
    this.limitTimer = setTimeout(this.release, maxDurationMs)
    this.stopRecorder = startRecorder((level) => {
      this.level = level
    })
  }

  /** Ends the recording, and sends it unless `isLeaving` is true. */
  release = () => this.end(!this.isLeaving)
  cancel = () => this.end(false)

  private async end(shouldSend: boolean) {
    this.isHeld = false
    if (!this.isRecording) return
    this.isRecording = false
    clearTimeout(this.limitTimer)
    const isShort = Date.now() - this.startedAt < minDurationMs
    const recording = await this.stopRecorder()
    if (!shouldSend) return
    if (isShort) showTextToast('说话时间太短')
    else if (recording) this.send(recording.path, Math.ceil(recording.seconds))
    else showTextToast('录音失败')
  }
}
