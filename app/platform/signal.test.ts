import { expect, test, vi } from 'vitest'
import { Signal, SignalGroup } from './signal'

test('an error in one listener does not keep the event from the others', () => {
  const reported = vi.spyOn(globalThis, 'reportError').mockImplementation(() => {})
  const receivedTexts: string[] = []
  const fail = () => {
    throw new Error('broken')
  }
  const signal = new Signal<string>()
  const group = new SignalGroup<{ said(text: string): void }>()
  signal.on(fail)
  signal.on((text) => receivedTexts.push(text))
  group.on({ said: fail })
  group.on({ said: (text) => receivedTexts.push(text) })
  signal.fire('one')
  group.fire('said', 'two')
  expect(receivedTexts).toEqual(['one', 'two'])
  expect(reported).toHaveBeenCalledTimes(2)
})
