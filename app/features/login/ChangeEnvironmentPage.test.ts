import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { openApp } from '../../../test/app'
import { button } from '../../../test/button'
import { domains } from '../../core/requests/domains'
import { app } from '../../platform/app'
import { store } from '../../platform/store'
import { environmentList } from './ChangeEnvironmentController'

const environment = ({ title, url }: { title: string; url: string }) => page.getByRole('button', { name: title + url })

test.each([
  ['a listed server address selects its environment', environmentList[1]!.url, environmentList[1]!],
  ['an unknown server address selects the first environment', 'https://elsewhere.example', environmentList[0]!],
])('%s', async (_description, baseUrl, expected) => {
  await openApp('/changeEnvironment', { before: () => (domains.baseUrl = baseUrl) })
  await expect.element(environment(expected)).toHaveAttribute('aria-pressed', 'true')
})

test('saves the chosen environment and exits the app', async () => {
  const exit = vi.spyOn(app, 'exit').mockReturnValue()
  await openApp('/changeEnvironment')
  const chosen = environmentList[2]!
  await environment(chosen).click()
  await button('提交').click()
  await expect.poll(() => exit.mock.calls).toEqual([[0]])
  await store.open()
  expect(store.get('baseURL')).toBe(chosen.url)
})
