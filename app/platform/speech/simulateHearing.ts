import { openSheet, sheetButton } from '../screens/openSheet'
import type { Hearing, SpeechHandlers } from './index'

/** Asks, once the user has finished speaking, what was said. */
export function simulateHearing(handlers: SpeechHandlers): Hearing {
  let sheet: ReturnType<typeof openSheet> | undefined
  let isReleased = false

  const ask = async () => {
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
      if (!sheet) void ask()
    },
    release() {
      isReleased = true
      sheet?.close()
    },
  }
}
