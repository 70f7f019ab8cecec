import { QLYNetwork } from '../core/requests/QLYNetwork'
import { report } from '../core/running/errorReports'
import { files } from '../platform/files'
import { type SpeechHandlers, speech } from '../platform/speech'
import { FederationTokenEntity } from '../records/files'

/** Returns temporary credentials. The permanent ones never leave the back end. */
async function authorise() {
  const { result } = await QLYNetwork.request(FederationTokenEntity, '/appapi/common/getAsrToken', { method: 'post' })
  return result && { appID: Number(result.appId), secretID: result.tmpSecretId, secretKey: result.tmpSecretKey, token: result.token }
}

const config = {
  authorise,
  projectID: 0,
  engine_model_type: '16k_zh',
  filter_dirty: 0,
  filter_modal: 0,
  filter_punc: 0,
  convert_num_mode: 1,
  hotword_id: '',
  customization_id: '',
  vad_silence_time: 0,
  needvad: 1,
  word_info: 0,
  reinforce_hotword: 0,
  noise_threshold: 0,
  is_compress: true,
  silence_detect: false,
  silence_detect_duration: 5000,
  is_save_audio_file: false,
}

let session: Awaited<ReturnType<typeof speech.build>> | null = null
/**
 * Resolves when the latest recognition has started or failed to start. Later starts and stops wait for it, because the user may
 * release the button before the microphone is ready.
 */
let latestStart: Promise<void> = Promise.resolve()
let endCurrentRecognition = () => {}

async function startSession(handlers: SpeechHandlers) {
  await session?.release()
  session = await speech.build({ ...config, audio_file_path: `${await files.tempDir()}/temp.wav` })
  await session.recognize(handlers)
}

export const AsrSpeechRecognition = {
  /**
   * Calls `onText` with the whole text so far, again after each word. Resolves when the recognition has ended. An error does not
   * clear the text.
   */
  async startRecognize(onText: (text: string) => void) {
    endCurrentRecognition()
    const { promise: ended, resolve } = Promise.withResolvers<void>()
    const end = () => resolve()
    endCurrentRecognition = end
    let sentences: string[] = []
    const updateSentence = (index: number, text: string) => {
      sentences[index] = text
      onText(sentences.join(''))
    }
    const success = (text: string) => {
      sentences = []
      onText(text)
    }
    const handlers = { slice: updateSentence, segment: updateSentence, success, error: end, end }
    latestStart = latestStart
      .then(() => startSession(handlers))
      .catch((error) => {
        report(error)
        end()
      })
    await ended
  },

  /** Stops listening. Afterwards, `onText` may still receive the last words, until `startRecognize` resolves. */
  async stopRecognize() {
    await latestStart
    await session?.stop()
  },
}
