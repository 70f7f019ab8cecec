import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type SpeechHandlers, speech } from '../platform/speech'
import { AsrSpeechRecognition } from './AsrSpeechRecognition'

/** What the recognitions of a test are told, and what they tell. */
const heard: SpeechHandlers[] = []
const steps: string[] = []
let texts: string[] = []
const listen = () => AsrSpeechRecognition.startRecognize((text) => texts.push(text))

beforeEach(() => {
  heard.length = steps.length = 0
  texts = []
  vi.spyOn(speech, 'build').mockImplementation(async () => ({
    recognise: async (handlers) => {
      steps.push('recognise')
      heard.push(handlers)
    },
    stop: async () => void steps.push('stop'),
    release: async () => void steps.push('release'),
  }))
})
afterEach(() => void vi.restoreAllMocks())

test('each delivery holds all that was heard so far', async () => {
  const listening = listen()
  await expect.poll(() => heard.length).toBe(1)
  const [hearing] = heard
  hearing!.slice(1, '需要')
  hearing!.slice(0, '您好')
  hearing!.segment(0, '您好，')
  hearing!.segment(1, '需要合同。')
  hearing!.success('您好，需要合同。')
  hearing!.slice(0, '谢谢')
  hearing!.end()
  await listening
  expect(texts).toEqual(['需要', '您好需要', '您好，需要', '您好，需要合同。', '您好，需要合同。', '谢谢'])
})

test('an error leaves the words already heard', async () => {
  const listening = listen()
  await expect.poll(() => heard.length).toBe(1)
  heard[0]!.slice(0, '您好')
  heard[0]!.error({ code: -1, message: 'network', detail: '' })
  await listening
  expect(texts).toEqual(['您好'])
})

test('a release before the microphone is ready still stops it, and the next press begins anew', async () => {
  const first = listen()
  await AsrSpeechRecognition.stopRecognize()
  expect(steps.slice(-2)).toEqual(['recognise', 'stop'])
  const second = listen()
  await first
  await expect.poll(() => steps.slice(-2)).toEqual(['release', 'recognise'])
  heard.at(-1)!.end()
  await second
})
