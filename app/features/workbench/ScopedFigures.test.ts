import { expect, test } from 'vitest'
import { ScopedFigures, scopeList } from './ScopedFigures'

test('shows the figures of the newest choice, whatever comes late or fails', async () => {
  const answers = new Map<string, (figures: string[] | null) => void>()
  const scoped = new ScopedFigures<string>(({ params }) => new Promise((resolve) => answers.set(params.type, resolve)))
  const [, own, others] = scopeList

  const first = scoped.read()
  const second = scoped.choose(own)
  answers.get('2')!(['own'])
  expect(await second).toBe(true)
  answers.get('1')!(['all'])
  await first
  expect([scoped.figures, scoped.isOutdated]).toEqual([['own'], false])

  const failed = scoped.choose(others)
  answers.get('3')!(null)
  expect(await failed).toBe(false)
  expect([scoped.figures, scoped.isOutdated]).toEqual([['own'], true])
})
