import { observable } from 'mobx'
import { showTextToast } from '../../../core/pages/toast'
import { audio } from '../../../platform/audio'
import { permissions } from '../../../platform/permissions'
import { type RecorderState, recorder } from '../../../platform/recorder'
import { askPermission } from '../../../ui/permissions/askPermission'

const longestMs = 58_000
const shortestMs = 1_000

/** Starts the recorder. Returns a function that stops it and resolves to the recording. */
function startRecorder(onLevel: (level: number) => void) {
  let path = ''
  let recorded: RecorderState | undefined
  const stopListening = [
    recorder.onLevel(onLevel),
    recorder.onState((state) => {
      if (state.message === 'onStart') path = state.path
      else if (state.path === path) recorded = state
    }),
  ]
  void recorder.start()
  return async () => {
    await recorder.stop()
    for (const stop of stopListening) stop()
    return recorded
  }
}

/** Records a voice message on each press of the button. Each one is sent at most once, however the press ends. */
export class VoiceRecording {
  @observable accessor isRecording = false
  /** Whether releasing the button now would cancel the message, because the finger has moved away. */
  @observable accessor isLeaving = false
  /** Volume from 0 to 1. */
  @observable accessor level = 0
  private isHeld = false
  private startedAt = 0
  private limit: ReturnType<typeof setTimeout> | undefined
  private stop: ReturnType<typeof startRecorder> = async () => undefined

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
    this.limit = setTimeout(this.release, longestMs)
    this.stop = startRecorder((level) => {
      this.level = level
    })
  }

  /** Ends the recording, and sends it unless `isLeaving` is true. */
  release = () => this.end(!this.isLeaving)
  cancel = () => this.end(false)

  private async end(isWanted: boolean) {
    this.isHeld = false
    if (!this.isRecording) return
    this.isRecording = false
    clearTimeout(this.limit)
    const isShort = Date.now() - this.startedAt < shortestMs
    const recorded = await this.stop()
    if (!isWanted) return
    if (isShort) showTextToast('说话时间太短')
    else if (recorded) this.send(recorded.path, Math.ceil(recorded.seconds))
    else showTextToast('录音失败')
  }
}
