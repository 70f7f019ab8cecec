import { observable } from 'mobx'
import { quietly } from '../../../core/BaseController'
import { showTextToast } from '../../../core/pages/toast'
import { audio } from '../../../platform/audio'
import { any } from '../../../records/mapping'
import { AsrSpeechRecognition } from '../../../services/AsrSpeechRecognition'
import type { AppChatController } from '../shared/AppChatController'

/** The last words come a moment after the finger has gone. They are waited for no longer than this. */
const lastWordsMs = 1500

/** What the user dictates into one chat. */
export class VoiceInput {
  @observable accessor text = ''
  /** The microphone is held. */
  @observable accessor isRecording = false
  /** More words may come, also after the microphone was let go. */
  @observable accessor isHearing = false
  private startedAt = 0
  /** What is being heard belongs to the text until the user changes that by hand. */
  private recording: object | null = null

  constructor(private readonly chat: AppChatController<any>) {
    chat.untilClosed(() => this.leave())
  }

  get canSend() {
    return !this.isHearing && this.text !== ''
  }

  /** Adds what is said from now on. */
  recordStart = async () => {
    if (this.isRecording) return
    audio.silence()
    const before = this.text
    const recording = {}
    this.recording = recording
    this.isRecording = this.isHearing = true
    this.startedAt = Date.now()
    await AsrSpeechRecognition.startRecognize((heard) => {
      if (this.recording === recording) this.text = before + heard
    })
    if (this.recording !== recording) return
    this.isHearing = false
    if (this.text === before) showTextToast('没有听清，请按住再说一次')
    await this.recordEnd() // the finger may still be there
  }

  recordEnd = async () => {
    if (!this.isRecording) return
    this.isRecording = false
    const { recording } = this
    setTimeout(() => {
      if (this.recording === recording) this.isHearing = false
    }, lastWordsMs)
    this.uploadAsrRecordTime(Date.now() - this.startedAt)
    await AsrSpeechRecognition.stopRecognize()
  }

  write = (text: string) => {
    this.recording = null
    this.isHearing = false
    this.text = text
  }

  clear = () => this.write('')

  send = async () => {
    const { text } = this
    const { sendReplyMessage, input } = this.chat.model
    this.clear()
    if (!(await sendReplyMessage(text))) input.insert(text)
  }

  /** The sheet has closed, or the chat: what was neither sent nor cleared goes into the chat's own field. */
  leave = () => {
    if (this.text) this.chat.model.input.insert(this.text)
    this.clear()
  }

  private uploadAsrRecordTime(duration: number) {
    const { conversationID: conversationId, type: conversationType } = this.chat.conversation
    const params = { duration, conversationId, conversationType, appType: 'client.app' }
    void this.chat.change(any, '/appapi/asrUseLog/add', { params, ...quietly })
  }
}
