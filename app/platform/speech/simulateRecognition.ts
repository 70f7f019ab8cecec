import { openSheet, sheetButton } from '../screens/openSheet'
import type { Authorise, RecognitionSession, SpeechHandlers } from './RecognitionSession'

/** Simulates cloud speech recognition: after `stop`, the user types what they said. */
export function simulateRecognition(handlers: SpeechHandlers, authorise: Authorise): RecognitionSession {
  let sheet: ReturnType<typeof openSheet> | undefined
  let isReleased = false
  let isStopped = false
  const authorisation = authorise()

  const askForText = async () => {
    const isAllowed = await authorisation
    if (isReleased) return
    if (!isAllowed) {
      handlers.error({ code: -1, message: 'unauthorised', detail: '' })
      return handlers.end()
    }
    const input = document.createElement('input')
    input.ariaLabel = '说的话'
    input.placeholder = '刚才说了什么？'
    input.oninput = () => handlers.slice(0, input.value)
    sheet = openSheet('模拟语音识别', input, sheetButton('完成', 'done'), sheetButton('没有说话', ''))
    const text = (await sheet.closed) ? input.value : ''
    if (isReleased) return
    handlers.success(text)
    handlers.end()
  }

  return {
    stop() {
      if (!isStopped) void askForText()
      isStopped = true
    },
    release() {
      isReleased = true
      sheet?.close()
    },
  }
}
