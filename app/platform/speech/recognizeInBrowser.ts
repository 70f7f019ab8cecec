import type { Authorise, RecognitionSession, SpeechHandlers } from './RecognitionSession'
import { simulateRecognition } from './simulateRecognition'

interface Recognition {
  lang: string
  interimResults: boolean
  onresult(event: { results: Iterable<{ isFinal: boolean; 0: { transcript: string } }> }): void
  onerror(event: { error: string; message: string }): void
  onend(): void
  start(): void
  stop(): void
  abort(): void
}

const recognitionClass = () => (window as { webkitSpeechRecognition?: new () => Recognition }).webkitSpeechRecognition

/** Some browsers have the API, but no service for it. The first attempt then fails with one of these errors. */
const unavailableErrors = ['network', 'service-not-allowed', 'language-not-supported', 'audio-capture']
let unavailableUntil = 0
/** Time from a network error until the browser's service is tried again. Meanwhile, recognition is simulated. */
const networkRetryMs = 60_000

export const canRecognizeSpeech = () => Date.now() >= unavailableUntil && recognitionClass() !== undefined

/** Recognises one sentence at a time, because longer recognitions repeat text. Continues until `stop`. */
export function recognizeInBrowser(handlers: SpeechHandlers, authorise: Authorise): RecognitionSession {
  const sentences: string[] = []
  let isStopping = false
  let failure: { error: string; message: string } | undefined
  let recognition: Recognition
  let simulated: RecognitionSession | undefined

  const handleEnd = () => {
    const isNetworkError = failure?.error === 'network'
    if (failure && unavailableErrors.includes(failure.error) && sentences.length === 0 && !(isNetworkError && !navigator.onLine)) {
      unavailableUntil = isNetworkError ? Date.now() + networkRetryMs : Number.POSITIVE_INFINITY
      simulated = simulateRecognition(handlers, authorise)
      if (isStopping) simulated.stop()
    } else if (failure) {
      handlers.error({ code: -1, message: failure.error, detail: failure.message })
      handlers.end()
    } else if (isStopping) {
      handlers.success(sentences.join(''))
      handlers.end()
    } else startSentence()
  }

  const startSentence = () => {
    const sentenceNumber = sentences.length
    recognition = new (recognitionClass()!)()
    recognition.lang = 'zh-CN'
    recognition.interimResults = true
    recognition.onresult = ({ results }) => {
      const parts = [...results]
      const text = parts.map((part) => part[0].transcript).join('')
      sentences[sentenceNumber] = text
      if (parts.every((part) => part.isFinal)) handlers.segment(sentenceNumber, text)
      else handlers.slice(sentenceNumber, text)
    }
    recognition.onerror = (event) => {
      if (event.error !== 'no-speech') failure = event
    }
    recognition.onend = handleEnd
    recognition.start()
  }

  startSentence()
  return {
    stop() {
      isStopping = true
      if (simulated) simulated.stop()
      else recognition.stop()
    },
    release() {
      recognition.onend = () => {}
      recognition.onresult = () => {}
      recognition.abort()
      simulated?.release()
    },
  }
}
