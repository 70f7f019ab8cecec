import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { draw } from '../../test/draw'
import { HtmlView } from './HtmlView'

const nextFrame = () => new Promise(requestAnimationFrame)

test('shows a text at its own height, and measures it no longer once it has gone', async () => {
  const root = draw(<HtmlView html="<p style='margin:0;height:240px'>公告</p>" label="公告内容" />)
  const text = page.getByTitle('公告内容')
  await expect.poll(() => text.element().clientHeight).toBe(240)
  ;(text.element() as HTMLIFrameElement).contentDocument!.querySelector('p')!.style.height = '320px'
  await expect.poll(() => text.element().clientHeight).toBe(320)

  root.render(null)
  await expect.element(text).not.toBeInTheDocument()
  await nextFrame()
  const complaint = vi.fn()
  window.addEventListener('error', complaint)
  onTestFinished(() => window.removeEventListener('error', complaint))
  for (let frame = 0; frame < 5; frame++) await nextFrame()
  expect(complaint).not.toHaveBeenCalled()
})

test('a text that is higher than its frame does not grow with it', async () => {
  draw(<HtmlView html="<p style='margin:0;height:240px'>公告</p><div style='height:120vh'></div>" label="公告内容" />)
  const text = page.getByTitle('公告内容')
  await expect.poll(() => text.element().clientHeight).toBe(240)
  for (let frame = 0; frame < 5; frame++) await nextFrame()
  expect(text.element().clientHeight).toBe(240)
})
