import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type SpeechHandlers, speech } from '../platform/speech'
import { AsrSpeechRecognition } from './AsrSpeechRecognition'

/** The handlers of each recognition, through which a test simulates speech. */
const recognitions: SpeechHandlers[] = []
const steps: string[] = []
let texts: string[] = []
const listen = () => AsrSpeechRecognition.startRecognize((text) => texts.push(text))

beforeEach(() => {
  recognitions.length = steps.length = 0
  texts = []
  vi.spyOn(speech, 'build').mockImplementation(async () => ({
    recognize: async (handlers) => {
      steps.push('recognise')
      recognitions.push(handlers)
    },
    stop: async () => void steps.push('stop'),
    release: async () => void steps.push('release'),
  }))
})
afterEach(() => void vi.restoreAllMocks())

test('each update contains the whole text so far', async () => {
  const listening = listen()
  await expect.poll(() => recognitions.length).toBe(1)
  const [recognition] = recognitions
  recognition!.slice(1, '需要')
  recognition!.slice(0, '您好')
  recognition!.segment(0, '您好，')
  recognition!.segment(1, '需要合同。')
  recognition!.success('您好，需要合同。')
  recognition!.slice(0, '谢谢')
  recognition!.end()
  await listening
  expect(texts).toEqual(['需要', '您好需要', '您好，需要', '您好，需要合同。', '您好，需要合同。', '谢谢'])
})

test('an error keeps the text that was recognized so far', async () => {
  const listening = listen()
  await expect.poll(() => recognitions.length).toBe(1)
  recognitions[0]!.slice(0, '您好')
  recognitions[0]!.error({ code: -1, message: 'network', detail: '' })
  await listening
  expect(texts).toEqual(['您好'])
})

test('releasing the button stops the recognition even before the microphone is ready, and the next press starts a new one', async () => {
  const firstRecognition = listen()
  await AsrSpeechRecognition.stopRecognize()
  expect(steps.slice(-2)).toEqual(['recognise', 'stop'])
  const secondRecognition = listen()
  await firstRecognition
  await expect.poll(() => steps.slice(-2)).toEqual(['release', 'recognise'])
  recognitions.at(-1)!.end()
  await secondRecognition
})
