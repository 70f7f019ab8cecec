import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import broadFilm from '../../../stand-in/courses/lesson.mp4?url'
import film from '../../../stand-in/samples/video.mp4?url'
import { openApp } from '../../../test/app'
import { button } from '../../../test/button'
import { render } from '../../../test/render'
import { navigator } from '../../core/pages/navigator'
import { wait } from '../../platform/wait'
import { formatDuration } from './formatDuration'
import { VideoPlayWidget } from './VideoPlayWidget'

test('plays at the chosen speed, and stops when its page is closed', async () => {
  await openApp('/searchCustomers')
  navigator.show(<VideoPlayWidget videoUrl={new URL(film, location.href).href} />)
  await expect.element(page.getByRole('slider', { name: '播放进度' })).toBeInTheDocument()
  const video = document.querySelector('video')!
  video.loop = true // otherwise the short video would end during the test
  video.pause()
  await button('设置').click()
  navigator.back()
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument()
  await button('设置').click()
  await page.getByRole('menuitem', { name: '播放倍速选择' }).click()
  await expect.element(page.getByRole('menuitemradio', { name: '1.0x (默认)' })).toBeChecked()
  expect(page.getByRole('menuitemradio').all()).toHaveLength(8)
  await page.getByRole('menuitemradio', { name: '1.5x' }).click()
  await button('播放').click()

  expect(video.playbackRate).toBe(1.5)
  await expect.poll(() => video.paused).toBe(false)
  navigator.back()
  await expect.poll(() => video.paused).toBe(true)
})

test('a video stays at its end after the user has dragged the seek bar there', async () => {
  await openApp('/searchCustomers')
  // A `blob:` URL, because seeking needs range requests, which the test server does not support.
  const address = URL.createObjectURL(await (await fetch(film)).blob())
  navigator.show(<VideoPlayWidget videoUrl={address} />)
  const seekBar = page.getByRole('slider', { name: '播放进度' })
  await expect.element(seekBar).toBeInTheDocument()
  const video = document.querySelector('video')!
  await expect.poll(() => video.paused).toBe(false)
  const touch = (type: string) => seekBar.element().dispatchEvent(new PointerEvent(type, { bubbles: true }))
  touch('pointerdown')
  video.currentTime = video.duration
  await expect.poll(() => video.ended).toBe(true)
  touch('pointerup')
  await wait(100)
  expect(video.ended).toBe(true)
})

test('the app leaves landscape when a video in full screen is closed', async () => {
  await openApp('/searchCustomers')
  const { close } = navigator.show(<VideoPlayWidget videoUrl={new URL(broadFilm, location.href).href} />)
  const isLandscape = () => document.documentElement.hasAttribute('data-lying')
  await button('全屏').click()
  await expect.poll(isLandscape).toBe(true)
  close()
  await expect.poll(isLandscape).toBe(false)
})

test('says why a video cannot be played', async () => {
  render(<VideoPlayWidget videoUrl={`${location.origin}/没有这个视频.mp4`} />)
  await expect.element(page.getByRole('alert')).toHaveTextContent(/视频加载失败.+/)
})

test.each([
  [0, 30, '00:00'],
  [271.9, 3600, '04:31'],
  [61, 3601, '00:01:01'],
  [7325, 7400, '02:02:05'],
])('the position %d of %d seconds is shown as %s', (seconds, duration, text) => expect(formatDuration(seconds, duration)).toBe(text))
