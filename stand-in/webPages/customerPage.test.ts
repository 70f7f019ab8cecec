/*
 * Loads the customer page into a frame in two parts, to prove that a token sent between them still
 * reaches the request for the customer.
 */
import { expect, onTestFinished, test } from 'vitest'
import { createWorld } from '../World'
import { customerPage } from './customerPage'

test('the customer page uses the token even if it arrives before the page’s script', async () => {
  const frame = document.body.appendChild(document.createElement('iframe'))
  onTestFinished(() => frame.remove())
  const { contentWindow: window, contentDocument: page } = frame
  const html = customerPage('5001', createWorld([location.origin]).sites)
  // Everything before the first section includes the script that connects the page to the app, but
  // not the one that shows the customer.
  const splitIndex = html.indexOf('<section')
  page!.open()
  page!.write(html.slice(0, splitIndex))
  window!.postMessage({ userAgent: 'token' })
  await expect.poll(() => window!.navigator.userAgent).toBe('token')

  window!.fetch = async (_, options) => Response.json({ name: `王伟 ${new Headers(options?.headers).get('token')}` })
  page!.write(html.slice(splitIndex))
  page!.close()
  await expect.poll(() => page!.body.textContent).toContain('王伟 token')
})
