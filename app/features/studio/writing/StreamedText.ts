import { observable } from 'mobx'
import { StorageManager } from '../../../core/account/StorageManager'
import { showTextToast } from '../../../core/pages/toast'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { TextStreamReader } from './TextStreamReader'

const lineBreak = 'replace_blank'
const partOfLineBreak = /replace_?b?l?a?n?$/

/** A text that a writing assistant streams. */
export class StreamedText {
  @observable accessor text = ''
  @observable accessor isStreaming = false
  private request = new AbortController()

  /** The text without an incomplete `lineBreak` at its end. */
  get shownText() {
    return this.isStreaming ? this.text.replace(partOfLineBreak, '') : this.text
  }

  /** The assistant reports a failure within the text. */
  get hasFailed() {
    return this.text.includes('code:500')
  }

  /** Requests a new text. Resolves when its first words have arrived, or on failure. */
  async begin(params: object): Promise<void> {
    this.stop()
    const request = new AbortController()
    this.request = request
    this.text = ''
    this.isStreaming = true
    const { promise: firstText, resolve: resolveFirstText } = Promise.withResolvers<void>()
    const reader = new TextStreamReader()
    const finish = (isComplete: boolean) => {
      resolveFirstText()
      if (this.request !== request) return
      this.isStreaming = false
      if (!isComplete || !this.text) showTextToast('获取失败')
    }
    void QLYNetwork.stream(
      '/appapi/humanChatModel/aiText',
      { headers: headers(), body: JSON.stringify(params), signal: request.signal },
      {
        chunk: (bytes) => {
          if (this.request !== request) return
          this.text = (this.text + reader.read(bytes)).replaceAll(lineBreak, '\n')
          if (this.text) resolveFirstText()
        },
        end: () => finish(true),
        error: () => finish(false),
      },
    )
    await firstText
  }

  /** Cancels the request in flight. */
  stop() {
    this.request.abort()
    this.request = new AbortController()
    this.isStreaming = false
  }
}

/** The assistants identify the app by exactly these headers. */
const headers = () => ({
  'Content-Type': 'application/json; charset=utf-8',
  contentType: 'application/json; charset=utf-8',
  token: StorageManager.userLoginEntity?.token ?? '',
  appName: 'sale.app',
  appCode: 'sale.app',
  appType: 'sale.app',
})
