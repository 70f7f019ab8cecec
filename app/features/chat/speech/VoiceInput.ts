import { observable } from 'mobx'
import { quietly } from '../../../core/BaseController'
import { showTextToast } from '../../../core/pages/toast'
import { audio } from '../../../platform/audio'
import { any } from '../../../records/mapping'
import { AsrSpeechRecognition } from '../../../services/AsrSpeechRecognition'
import type { AppChatController } from '../shared/AppChatController'

/** Longest time to wait for the last recognized words after the microphone button was released. */
const lastWordsMs = 1500

/** Speech input for one chat. */
export class VoiceInput {
  @observable accessor text = ''
  /** True from pressing the microphone button until it is released, or until the recognition ends by itself. */
  @observable accessor isRecording = false
  /** Whether more recognized words may arrive, even if the button was released. */
  @observable accessor isRecognizing = false
  private startedAt = 0
  /** The current recording. Its words are ignored once the user has edited the text. */
  private recording: object | null = null

  constructor(private readonly controller: AppChatController<any>) {
    controller.addCleanup(() => this.moveTextToInput())
  }

  get canSend() {
    return !this.isRecognizing && this.text !== ''
  }

  /** Records speech and appends the recognized words to the text. */
  recordStart = async () => {
    if (this.isRecording) return
    audio.silence()
    const previousText = this.text
    const recording = {}
    this.recording = recording
    this.isRecording = this.isRecognizing = true
    this.startedAt = Date.now()
    await AsrSpeechRecognition.startRecognize((recognizedText) => {
      if (this.recording === recording) this.text = previousText + recognizedText
    })
    if (this.recording !== recording) return
    this.isRecognizing = false
    if (this.text === previousText) showTextToast('没有听清，请按住再说一次')
    await this.recordEnd() // recognition can end while the button is still pressed
  }

  recordEnd = async () => {
    if (!this.isRecording) return
    this.isRecording = false
    const { recording } = this
    setTimeout(() => {
      if (this.recording === recording) this.isRecognizing = false
    }, lastWordsMs)
    this.uploadAsrRecordTime(Date.now() - this.startedAt)
    await AsrSpeechRecognition.stopRecognize()
  }

  write = (text: string) => {
    this.recording = null
    this.isRecognizing = false
    this.text = text
  }

  clear = () => this.write('')

  send = async () => {
    const { text } = this
    const { sendReplyMessage, input } = this.controller.model
    this.clear()
    if (!(await sendReplyMessage(text))) input.insert(text)
  }

  /** Moves unsent text into the chat's input. Called when the sheet opens or closes, and when the chat closes. */
  moveTextToInput = () => {
    if (this.text) this.controller.model.input.insert(this.text)
    this.clear()
  }

  private uploadAsrRecordTime(duration: number) {
    const { conversationID: conversationId, type: conversationType } = this.controller.conversation
    const params = { duration, conversationId, conversationType, appType: 'client.app' }
    void this.controller.change(any, '/appapi/asrUseLog/add', { params, ...quietly })
  }
}
