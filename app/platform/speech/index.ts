import { hearWithPhone, isPhoneAbleToHear } from './hearWithPhone'
import { simulateHearing } from './simulateHearing'

export interface SpeechHandlers {
  /** The sentence as heard so far; a later text replaces it. */
  slice(sentence: number, text: string): void
  /** The sentence as it stays. */
  segment(sentence: number, text: string): void
  /** All that was said. */
  success(text: string): void
  notify?(info: string): void
  error(error: { code: number; message: string; detail: string }): void
  end(): void
}

/** One recognition under way. */
export interface Hearing {
  /** The last words and the end still follow. */
  stop(): void
  /** Nothing follows any more. */
  release(): void
}

export const speech = {
  async build(_config: object) {
    let hearing: Hearing | undefined
    return {
      async recognise(handlers: SpeechHandlers) {
        hearing = isPhoneAbleToHear() ? hearWithPhone(handlers) : simulateHearing(handlers)
      },
      stop: async () => hearing?.stop(),
      release: async () => hearing?.release(),
    }
  },
}
