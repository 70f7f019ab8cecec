import { observable } from 'mobx'
import { StorageManager } from '../../../core/account/StorageManager'
import { showTextToast } from '../../../core/pages/toast'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { AnswerReader } from './AnswerReader'

const lineBreak = 'replace_blank'
const halfLineBreak = /replace_?b?l?a?n?$/

/** A text of the writing assistants, while it is being written and afterwards. */
export class Writing {
  @observable accessor text = ''
  @observable accessor isGoingOn = false
  private line = new AbortController()

  /** As it is shown while it grows. */
  get shownText() {
    return this.isGoingOn ? this.text.replace(halfLineBreak, '') : this.text
  }

  /** The writer has failed, and says so in the text. */
  get hasFailed() {
    return this.text.includes('code:500')
  }

  /** Writes anew. Resolves when the first words are there, or when there will be none. */
  async begin(params: object): Promise<void> {
    this.stop()
    const line = new AbortController()
    this.line = line
    this.text = ''
    this.isGoingOn = true
    const { promise: hasBegun, resolve: begun } = Promise.withResolvers<void>()
    const reader = new AnswerReader()
    const end = (isWhole: boolean) => {
      begun()
      if (this.line !== line) return
      this.isGoingOn = false
      if (!isWhole || !this.text) showTextToast('获取失败')
    }
    void QLYNetwork.stream(
      '/appapi/humanChatModel/aiText',
      { headers: headers(), body: JSON.stringify(params), signal: line.signal },
      {
        chunk: (bytes) => {
          if (this.line !== line) return
          this.text = (this.text + reader.read(bytes)).replaceAll(lineBreak, '\n')
          if (this.text) begun()
        },
        end: () => end(true),
        error: () => end(false),
      },
    )
    await hasBegun
  }

  /** What is still on its way is not waited for any more. */
  stop() {
    this.line.abort()
    this.line = new AbortController()
    this.isGoingOn = false
  }
}

/** The writers know the app by these alone. */
const headers = () => ({
  'Content-Type': 'application/json; charset=utf-8',
  contentType: 'application/json; charset=utf-8',
  token: StorageManager.userLoginEntity?.token ?? '',
  appName: 'sale.app',
  appCode: 'sale.app',
  appType: 'sale.app',
})
