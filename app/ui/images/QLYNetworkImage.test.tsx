/*
 * Renders `QLYNetworkImage` in a browser page and checks what the user gets while an image loads,
 * once it has loaded and when it can't. The tests share the browser's file storage, so each one
 * that needs a file writes it under its own path. Waiting assertions come before direct reads,
 * because loading and drawing finish later than `render`.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../../../test/render'
import { onlineChanged } from '../../platform/app'
import { files } from '../../platform/files'
import { QLYNetworkImage } from './QLYNetworkImage'

/**
 * Width and height differ, and a natural size of 30 or 40 shows that the picture itself was
 * decoded.
 */
const svg = '<svg xmlns="http://www.w3.org/2000/svg" width="30" height="40"></svg>'

test('loads images near the screen, and reserves the space of the others', async () => {
  const url = `data:image/svg+xml,${svg}`
  render(
    <>
      <QLYNetworkImage url={url} height={50} alt="合同" />
      <div style={{ height: 20_000 }} />
      <QLYNetworkImage url={url} height={50} alt="远处" />
    </>,
  )
  await expect.element(page.getByAltText('合同')).toHaveProperty('naturalHeight', 40)
  // The far image is still loading here, but its spinner is drawn only in sight.
  await expect.element(page.getByRole('progressbar')).not.toBeInTheDocument()
  const farImage = page.getByAltText('远处').element() as HTMLImageElement
  // The parent is the frame, which keeps its 50 pixels without a loaded image.
  expect([farImage.complete, farImage.parentElement!.offsetHeight]).toEqual([false, 50])
})

test('shows a file of the phone', async () => {
  await files.write('/temp/picture.svg', new Blob([svg], { type: 'image/svg+xml' }))
  render(<QLYNetworkImage url="/temp/picture.svg" alt="刚选的图片" />)
  await expect.element(page.getByAltText('刚选的图片')).toHaveProperty('naturalWidth', 30)
})

test('requests avatars only from trusted hosts', async () => {
  render(
    <>
      <QLYNetworkImage url="https://faces.invalid/1.png" isHeadImg />
      <QLYNetworkImage url="//faces.invalid/2.png" isHeadImg />
    </>,
  )
  // Both default avatars must be drawn before the list of requests is read, or it could be empty
  // merely because it was read too early.
  await expect.poll(() => page.getByRole('img', { name: '头像' }).elements()).toHaveLength(2)
  const requestedUrls = performance.getEntriesByType('resource').map(({ name }) => name)
  expect(requestedUrls.filter((name) => name.includes('faces.invalid'))).toEqual([])
})

test.each([
  { isHeadImg: true, url: '', shown: '头像' },
  { isHeadImg: true, url: `${location.origin}/missing.png`, shown: '头像' },
  { isHeadImg: false, url: `${location.origin}/missing.png`, shown: '图片加载失败' },
])('shows $shown if there is no image at $url', async ({ shown, ...image }) => {
  render(<QLYNetworkImage {...image} />)
  await expect.element(page.getByRole('img', { name: shown })).toBeVisible()
})

test('loads a failed image again when the phone is back online', async () => {
  render(<QLYNetworkImage url="/temp/late.svg" alt="海报" />)
  // The image listens for the connection only once it has failed, so this wait has to come before
  // the event.
  await expect.element(page.getByRole('img', { name: '图片加载失败' })).toBeVisible()
  await files.write('/temp/late.svg', new Blob([svg], { type: 'image/svg+xml' }))
  onlineChanged.fire(true)
  await expect.element(page.getByAltText('海报')).toHaveProperty('naturalWidth', 30)
  // Another run in the same storage needs the file to be missing at first.
  await files.delete('/temp/late.svg')
})
