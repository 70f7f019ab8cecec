import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { button } from '../../../test/button'
import { speech } from './index'

/** Replaces the browser's speech recognition. Tests call `hear` and `fail`. */
class Recognition {
  static current: Recognition
  onresult = (_: object) => {}
  onerror = (_: object) => {}
  onend = () => {}
  start() {
    Recognition.current = this
  }
  stop() {
    this.onend()
  }
  abort() {
    this.onend()
  }
  hear(text: string, isFinal = false) {
    this.onresult({ results: [{ isFinal, 0: { transcript: text } }] })
    if (isFinal) this.onend()
  }
  fail(error: string) {
    this.onerror({ error, message: '' })
    this.onend()
  }
}

async function startSpeech(authorise = async (): Promise<object | null> => ({ token: 'for a while' })) {
  const events: unknown[] = []
  const record =
    (name: string) =>
    (...values: unknown[]) =>
      void events.push([name, ...values])
  const session = await speech.build({ authorise })
  const handlers = {
    slice: record('slice'),
    segment: record('segment'),
    success: record('success'),
    error: record('error'),
    end: record('end'),
  }
  await session.recognize(handlers)
  return { session, events }
}

afterEach(() => vi.unstubAllGlobals())

test('recognises one sentence after the other until it is stopped', async () => {
  vi.stubGlobal('webkitSpeechRecognition', Recognition)
  const { session, events } = await startSpeech()
  Recognition.current.hear('你')
  Recognition.current.hear('你好', true)
  Recognition.current.fail('no-speech')
  Recognition.current.hear('我是小王')
  await session.stop()
  expect(events).toEqual([['slice', 0, '你'], ['segment', 0, '你好'], ['slice', 1, '我是小王'], ['success', '你好我是小王'], ['end']])
})

test('a refused microphone is an error, and a released session calls no handlers', async () => {
  vi.stubGlobal('webkitSpeechRecognition', Recognition)
  const refusedSpeech = await startSpeech()
  Recognition.current.fail('not-allowed')
  expect(refusedSpeech.events).toEqual([['error', { code: -1, message: 'not-allowed', detail: '' }], ['end']])

  const releasedSpeech = await startSpeech()
  await releasedSpeech.session.release()
  expect(releasedSpeech.events).toEqual([])
})

test('recognition fails while offline, and works again when back online', async () => {
  vi.stubGlobal('webkitSpeechRecognition', Recognition)
  const isOnline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  const { events } = await startSpeech()
  Recognition.current.fail('network')
  expect(events).toEqual([['error', { code: -1, message: 'network', detail: '' }], ['end']])
  isOnline.mockRestore()
  const secondSpeech = await startSpeech()
  Recognition.current.hear('喂')
  expect(secondSpeech.events).toEqual([['slice', 0, '喂']])
  await secondSpeech.session.release()
})

test('without a recognition service, the user types what they said', async () => {
  vi.stubGlobal('webkitSpeechRecognition', Recognition)
  const { session, events } = await startSpeech()
  Recognition.current.fail('network')
  await session.stop()
  await page.getByRole('textbox', { name: '说的话' }).fill('明天见')
  await button('完成').click()
  await expect.poll(() => events).toEqual([['slice', 0, '明天见'], ['success', '明天见'], ['end']])
})

test('without access to the cloud service, recognition fails', async () => {
  vi.stubGlobal('webkitSpeechRecognition', undefined)
  const { session, events } = await startSpeech(async () => null)
  await session.stop()
  await expect.poll(() => events).toEqual([['error', { code: -1, message: 'unauthorised', detail: '' }], ['end']])
})
