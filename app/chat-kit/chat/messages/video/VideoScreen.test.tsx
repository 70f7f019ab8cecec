import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import sampleVideo from '../../../../../stand-in/samples/video.mp4?url'
import { render } from '../../../../../test/render'
import { endLogin } from '../../../../core/account/loginSignal'
import { AppRoot } from '../../../../core/pages/AppRoot'
import { toasts } from '../../../../core/pages/toast'
import { chat, type DownloadProgress, ElemType, ImageType, type Message, messageWith, success } from '../../../../platform/chat'
import { wait } from '../../../../platform/wait'
import { openVideo } from './openVideo'
import { openVideoScreen } from './VideoScreen'

const videoScreen = page.getByRole('dialog', { name: '视频' })
beforeEach(() => void render(<AppRoot />))

test('a tap shows or hides the controls, and resumes a paused video', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] }) // otherwise the controls disappear by themselves
  onTestFinished(() => void vi.useRealTimers())
  const onSave = vi.fn(async () => {})
  openVideoScreen({ url: new URL(sampleVideo, location.href).href, onSave })
  await expect.poll(() => document.querySelector('video')).not.toBeNull()
  vi.setSystemTime(Date.now() + 10_000) // as if the video had loaded slowly
  const video = document.querySelector('video')!
  video.loop = true // otherwise the short video ends during the test
  await expect.element(videoScreen.getByRole('button', { name: '暂停' })).toBeVisible()
  vi.advanceTimersByTime(2000)
  await videoScreen.getByRole('button', { name: '暂停' }).click()
  await expect.poll(() => video.paused).toBe(true)
  await videoScreen.getByRole('button', { name: '保存到相册' }).click()
  expect(onSave).toHaveBeenCalledOnce()

  await videoScreen.click({ position: { x: 180, y: 200 } })
  await expect.poll(() => video.paused).toBe(false)
  await expect.element(videoScreen.getByRole('button', { name: '暂停' })).not.toBeInTheDocument()
  await videoScreen.click({ position: { x: 180, y: 200 } })
  await expect.element(videoScreen.getByRole('button', { name: '暂停' })).toBeVisible()
  expect(video.paused).toBe(false)

  await videoScreen.getByRole('button', { name: '暂停' }).click()
  await videoScreen.getByRole('button', { name: '播放' }).click()
  await expect.element(videoScreen.getByRole('button', { name: '暂停' })).toBeVisible()
  vi.advanceTimersByTime(3000) // hides the controls, and with them the button that has the focus
  await expect.element(videoScreen).toHaveFocus()
  await userEvent.keyboard('{Escape}')
  await expect.element(videoScreen).not.toBeInTheDocument()
  expect(video.paused).toBe(true)
})

test('a video that cannot be played shows an error, and can be closed', async () => {
  openVideoScreen({ url: '/temp/没有这个视频.mp4', onSave: async () => {} })
  await expect.element(videoScreen.getByRole('img', { name: '视频无法播放' })).toBeVisible()
  await videoScreen.getByRole('button', { name: '关闭' }).click()
  await expect.element(videoScreen).not.toBeInTheDocument()
})

test('if the login ends while a video is being saved, the next user sees no toast', async () => {
  const download = vi.spyOn(chat, 'downloadMessage').mockResolvedValue(success(undefined))
  onTestFinished(() => download.mockRestore())
  void openVideo(messageWith({ msgID: 'v', videoElem: { videoUrl: '/video.mp4' } as Message['videoElem'] }))
  await videoScreen.getByRole('button', { name: '保存到相册' }).click()
  await expect.poll(() => download).toHaveBeenCalled()
  endLogin()
  const file = { msgID: 'v', elemType: ElemType.video, imageType: ImageType.original, isSnapshot: false }
  chat.events.messages.fire('downloadProgress', { ...file, isError: true, path: '' } as DownloadProgress)
  await wait(10)
  expect(toasts.queue).toEqual([])
})
