import type { Authorise, RecognitionSession, SpeechHandlers } from './RecognitionSession'
import { canRecognizeSpeech, recognizeInBrowser } from './recognizeInBrowser'
import { simulateRecognition } from './simulateRecognition'

export type { SpeechHandlers }

interface SpeechConfig {
  authorise: Authorise
  [setting: string]: unknown
}

export const speech = {
  async build({ authorise }: SpeechConfig) {
    let session: RecognitionSession | undefined
    return {
      async recognize(handlers: SpeechHandlers) {
        session = canRecognizeSpeech() ? recognizeInBrowser(handlers, authorise) : simulateRecognition(handlers, authorise)
      },
      stop: async () => session?.stop(),
      release: async () => session?.release(),
    }
  },
}
