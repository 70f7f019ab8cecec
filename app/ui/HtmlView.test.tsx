import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerLater, startBackEnd } from '../../test/app'
import { render } from '../../test/render'
import { HtmlView } from './HtmlView'

const nextFrame = () => new Promise(requestAnimationFrame)

test('the frame is as high as its text, and is no longer measured when unmounted', async () => {
  const root = render(<HtmlView html="<p style='margin:0;height:240px'>公告</p>" label="公告内容" />)
  const iframe = page.getByTitle('公告内容')
  await expect.poll(() => iframe.element().clientHeight).toBe(240)
  ;(iframe.element() as HTMLIFrameElement).contentDocument!.querySelector('p')!.style.height = '320px'
  await expect.poll(() => iframe.element().clientHeight).toBe(320)

  root.render(null)
  await expect.element(iframe).not.toBeInTheDocument()
  await nextFrame()
  const onError = vi.fn()
  window.addEventListener('error', onError)
  onTestFinished(() => window.removeEventListener('error', onError))
  for (let count = 0; count < 5; count++) await nextFrame()
  expect(onError).not.toHaveBeenCalled()
})

test('shows the text before its images have loaded', async () => {
  const onLoaded = vi.fn()
  await startBackEnd()
  answerLater({ path: '/stand-in-files/slow.png', status: 404, body: '' })
  render(
    <HtmlView
      html={`<p style='margin:0;height:240px'>公告</p><img src="${location.origin}/stand-in-files/slow.png">`}
      label="公告内容"
      onLoaded={onLoaded}
    />,
  )
  await expect.poll(() => page.getByTitle('公告内容').element().clientHeight).toBeGreaterThan(200)
  expect(onLoaded).not.toHaveBeenCalled()
})

test('an element that is higher than the frame does not make the frame grow endlessly', async () => {
  render(<HtmlView html="<p style='margin:0;height:240px'>公告</p><div style='height:120vh'></div>" label="公告内容" />)
  const iframe = page.getByTitle('公告内容')
  await expect.poll(() => iframe.element().clientHeight).toBe(240)
  for (let count = 0; count < 5; count++) await nextFrame()
  expect(iframe.element().clientHeight).toBe(240)
})

test('a link to an anchor in the text scrolls there', async () => {
  const html = '<p><a href="#_Toc1">第二章</a></p><p style="height:3000px">第一章</p><p><a name="_Toc1"></a>这里</p>'
  render(
    <div style={{ height: 300, overflow: 'auto' }}>
      <HtmlView html={html} label="公告内容" />
    </div>,
  )
  const iframe = page.frameLocator(page.getByTitle('公告内容'))
  await iframe.getByRole('link').click()
  const scroller = page.getByTitle('公告内容').element().parentElement!.parentElement!
  await expect.poll(() => scroller.scrollTop).toBeGreaterThan(2500)
})
