import { observable } from 'mobx'
import { quietly } from '../../../core/BaseController'
import { Draft } from '../../../core/Draft'
import { showTextToast } from '../../../core/pages/toast'
import { audio } from '../../../platform/audio'
import { any } from '../../../records/mapping'
import { AsrSpeechRecognition } from '../../../services/AsrSpeechRecognition'
import type { AppChatController } from '../shared/AppChatController'

/** What the user dictates into one chat. Until it has been sent it stays, also when the sheet or the chat is closed. */
export class VoiceInput {
  private readonly draft: Draft<{ text: string }>
  /** The microphone is held. */
  @observable accessor isRecording = false
  private startedAt = 0
  /** What is being heard belongs to the text until the user changes that by hand. */
  private recording: object | null = null

  constructor(private readonly chat: AppChatController<any>) {
    this.draft = new Draft(chat, `voiceInput ${chat.conversation.conversationID}`, { text: '' })
  }

  get text() {
    return this.draft.form.text
  }

  get canSend() {
    return !this.isRecording && this.text !== ''
  }

  /** Adds what is said from now on. */
  recordStart = async () => {
    if (this.isRecording) return
    audio.silence()
    const before = this.text
    const recording = {}
    this.recording = recording
    this.isRecording = true
    this.startedAt = Date.now()
    await AsrSpeechRecognition.startRecognize((heard) => {
      if (this.recording === recording) this.draft.form.text = before + heard
    })
    if (this.recording !== recording) return
    if (this.text === before) showTextToast('没有听清，请按住再说一次')
    await this.recordEnd() // the finger may still be there
  }

  recordEnd = async () => {
    if (!this.isRecording) return
    this.isRecording = false
    this.uploadAsrRecordTime(Date.now() - this.startedAt)
    await AsrSpeechRecognition.stopRecognize()
  }

  write = (text: string) => {
    this.recording = null
    this.draft.form.text = text
  }

  clear = () => this.write('')

  send = async () => {
    const { text } = this
    this.recording = null
    if (await this.chat.model.sendTextMessage(text)) this.clear()
  }

  private uploadAsrRecordTime(duration: number) {
    const { conversationID: conversationId, type: conversationType } = this.chat.conversation
    const params = { duration, conversationId, conversationType, appType: 'client.app' }
    void this.chat.postRequest(any, '/appapi/asrUseLog/add', { params, ...quietly })
  }
}
