import { openSheet, sheetButton } from '../screens/openSheet'
import type { Authorise, RecognitionSession, SpeechHandlers } from './RecognitionSession'

/** Simulates cloud speech recognition: after `stop`, the user types what they said. */
export function simulateRecognition(handlers: SpeechHandlers, authorise: Authorise): RecognitionSession {
  let sheet: ReturnType<typeof openSheet> | undefined
  let isReleased = false
  let isStopped = false
  const authorisation = authorise()

  const ask = async () => {
    const isAllowed = await authorisation
    if (isReleased) return
    if (!isAllowed) {
      handlers.error({ code: -1, message: 'unauthorised', detail: '' })
      return handlers.end()
    }
    const words = document.createElement('input')
    words.ariaLabel = '说的话'
    words.placeholder = '刚才说了什么？'
    words.oninput = () => handlers.slice(0, words.value)
    sheet = openSheet('模拟语音识别', words, sheetButton('完成', 'done'), sheetButton('没有说话', ''))
    const said = (await sheet.closed) ? words.value : ''
    if (isReleased) return
    handlers.success(said)
    handlers.end()
  }

  return {
    stop() {
      if (!isStopped) void ask()
      isStopped = true
    },
    release() {
      isReleased = true
      sheet?.close()
    },
  }
}
