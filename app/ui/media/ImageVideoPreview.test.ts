import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import film from '../../../stand-in/samples/video.mp4?url'
import { openApp, shownToasts } from '../../../test/app'
import { button } from '../../../test/button'
import { navigator } from '../../core/pages/navigator'
import { files } from '../../platform/files'
import { wait } from '../../platform/wait'
import { ImageVideoPreview } from './ImageVideoPreview'
import { SavePhoto } from './SavePhoto'

const pictureUrl = (name: string) =>
  `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="300" height="400"><title>${name}</title></svg>`
const pictureUrls = ['a', 'b', 'c', 'd', 'e'].map(pictureUrl)

beforeEach(async () => void (await openApp('/searchCustomers')))

const viewer = page.getByRole('dialog', { name: '预览' })
const pager = () => viewer.getByRole('list').element()
/** The element of the visible image that receives the touches. */
const visibleImage = () => pager().querySelector('li[aria-hidden=false] > *')!

function touch(type: string, x: number, y: number, pointerId = 1) {
  visibleImage().dispatchEvent(new PointerEvent(type, { pointerId, pointerType: 'touch', clientX: x, clientY: y, bubbles: true }))
}
function tap(x = 180, y = 400) {
  touch('pointerdown', x, y)
  touch('pointerup', x, y)
}
/** Moves the finger too slowly for a flick. */
async function pull(distance: number) {
  touch('pointerdown', 180, 300)
  await wait(120)
  touch('pointermove', 180, 300 + distance)
  touch('pointerup', 180, 300 + distance)
}

test('the save sheet saves the image that the user has swiped to, and can also close the viewer', async () => {
  const save = vi.spyOn(SavePhoto, 'saveNetworkImg').mockResolvedValue(true)
  ImageVideoPreview.openPreview(pictureUrls, 2)
  await expect.element(viewer.getByText('3/5')).toBeVisible()
  pager().scrollLeft = pager().clientWidth
  await expect.element(viewer.getByText('2/5')).toBeVisible()

  await viewer.getByRole('button', { name: '更多' }).click()
  await button('保存到相册').click()
  expect(save).toHaveBeenCalledWith(pictureUrl('b'))
  await expect.element(viewer).toBeVisible()

  await viewer.getByRole('button', { name: '更多' }).click()
  await button('返回').last().click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  expect(navigator.openRouteNames).toEqual(['/searchCustomers'])
})

test('a double tap zooms, while a tap, Escape or a long pull closes the viewer', async () => {
  ImageVideoPreview.openPreview(pictureUrls)
  await expect.element(viewer).toBeVisible()
  const scale = () => new DOMMatrix(getComputedStyle(visibleImage().firstElementChild!).transform).a
  for (const expected of [2.5, 1]) {
    tap()
    tap()
    await expect.poll(scale).toBe(expected)
  }
  await pull(40)
  await expect.element(viewer).toBeVisible()
  await pull(200)
  await expect.element(viewer).not.toBeInTheDocument()

  ImageVideoPreview.openPreview(pictureUrls)
  await expect.element(viewer).toBeVisible()
  tap()
  await expect.element(viewer).not.toBeInTheDocument()

  ImageVideoPreview.openPreview(pictureUrls)
  await expect.element(viewer).toBeVisible()
  await userEvent.keyboard('{Escape}')
  await expect.element(viewer).not.toBeInTheDocument()
})

test.each([true, false])('a long press offers to save an image only if `longPressSave` is true (here: %s)', async (longPressSave) => {
  ImageVideoPreview.openPreview(pictureUrls, 0, { longPressSave })
  await expect.element(viewer).toBeVisible()
  touch('pointerdown', 180, 400)
  if (longPressSave) await expect.element(button('保存到相册')).toBeVisible()
  else await wait(600)
  expect(button('保存到相册').elements()).toHaveLength(longPressSave ? 1 : 0)
  touch('pointerup', 180, 400)
})

test('a video pauses when it is tapped or swiped away, and a pull closes the viewer', async () => {
  ImageVideoPreview.openPreview([{ url: new URL(film, location.href).href, type: 'video' }, pictureUrl('a')])
  await viewer.getByRole('button', { name: '暂停' }).click()
  await viewer.getByRole('button', { name: '播放' }).click()
  const video = document.querySelector('video')!
  await expect.poll(() => video.paused).toBe(false)
  pager().scrollLeft = pager().clientWidth
  await expect.poll(() => video.paused).toBe(true)

  pager().scrollLeft = 0
  await expect.element(viewer.getByText('1/2')).toBeVisible()
  await pull(200)
  await expect.element(viewer).not.toBeInTheDocument()
})

/** Opens a video that is followed by an image. The video loads when the returned function is called. */
async function openSlowVideo() {
  const { promise: address, resolve } = Promise.withResolvers<string>()
  vi.spyOn(files, 'url').mockReturnValueOnce(address)
  ImageVideoPreview.openPreview([{ url: film, type: 'video' }, pictureUrl('a')])
  await expect.element(viewer.getByText('1/2')).toBeVisible()
  return () => resolve(new URL(film, location.href).href)
}

test('a video plays only while visible, even if it is swiped away before it has loaded', async () => {
  const loadVideo = await openSlowVideo()
  pager().scrollLeft = pager().clientWidth
  await expect.element(viewer.getByText('2/2')).toBeVisible()
  loadVideo()
  const isPaused = () => document.querySelector('video')?.paused
  await expect.poll(isPaused).toBe(true)
  pager().scrollLeft = 0
  await expect.poll(isPaused).toBe(false)
  navigator.show(null, { name: '/home' })
  expect(isPaused()).toBe(true)
})

test('ignores a finger that was put down before the video had loaded', async () => {
  const loadVideo = await openSlowVideo()
  touch('pointerdown', 100, 300, 2)
  loadVideo()
  await expect.element(viewer.getByRole('button', { name: '暂停' })).toBeVisible()
  await pull(200)
  await expect.element(viewer).not.toBeInTheDocument()
})

test('a broken video closes its own viewer, but no viewer that was opened later', async () => {
  const brokenVideo = { url: '/temp/没有这个视频.mp4', type: 'video' }
  ImageVideoPreview.openPreview([brokenVideo])
  navigator.back()
  ImageVideoPreview.openPreview(pictureUrls)
  await wait(500)
  await expect.element(viewer).toBeVisible()
  expect(shownToasts()).toEqual([])

  ImageVideoPreview.openPreview([brokenVideo])
  await expect.element(page.getByText('播放失败')).toBeVisible()
  await expect.element(viewer.getByText('1/5')).toBeVisible()
  expect(navigator.routes).toHaveLength(2)
})
