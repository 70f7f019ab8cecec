import type { Authorise, Hearing, SpeechHandlers } from './Hearing'
import { hearWithPhone, isPhoneAbleToHear } from './hearWithPhone'
import { simulateHearing } from './simulateHearing'

export type { SpeechHandlers }

interface SpeechConfig {
  authorise: Authorise
  [setting: string]: unknown
}

export const speech = {
  async build({ authorise }: SpeechConfig) {
    let hearing: Hearing | undefined
    return {
      async recognise(handlers: SpeechHandlers) {
        hearing = isPhoneAbleToHear() ? hearWithPhone(handlers, authorise) : simulateHearing(handlers, authorise)
      },
      stop: async () => hearing?.stop(),
      release: async () => hearing?.release(),
    }
  },
}
