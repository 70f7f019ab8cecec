import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { endLogin } from '../../core/account/loginSignal'
import { loading } from '../../core/pages/loading'
import { toasts } from '../../core/pages/toast'
import { downloads } from '../../platform/downloads'
import { gallery } from '../../platform/gallery'
import { http } from '../../platform/http'
import { permissions } from '../../platform/permissions'
import { wait } from '../../platform/wait'
import { SavePhoto } from './SavePhoto'

const videoUrl = 'https://files.example/film.mp4'
const pictureUrl = 'https://files.example/picture.png'
const lastToast = () => toasts.queue.at(-1)?.text
let isSuccess: boolean

beforeEach(() => {
  isSuccess = true
  toasts.queue = []
  loading.texts = []
  vi.spyOn(downloads, 'toFile').mockResolvedValue('done')
  vi.spyOn(http, 'getBytes').mockResolvedValue(new Blob(['1']))
  vi.spyOn(gallery, 'saveFile').mockImplementation(async () => ({ isSuccess }))
  vi.spyOn(gallery, 'saveImage').mockImplementation(async () => ({ isSuccess }))
})
afterEach(() => vi.restoreAllMocks())

test('uses a separate file for each video that is being saved', async () => {
  vi.mocked(downloads.toFile).mockImplementation(async () => {
    expect(loading.texts).toContain('保存中')
    return 'done'
  })
  expect(await Promise.all([SavePhoto.saveVideo(videoUrl), SavePhoto.saveVideo(videoUrl)])).toEqual([true, true])
  const paths = vi.mocked(gallery.saveFile).mock.calls.map(([path]) => path)
  expect(paths).toEqual(vi.mocked(downloads.toFile).mock.calls.map(([, path]) => path))
  expect(new Set(paths).size).toBe(2)
  expect(loading.count).toBe(0)
})

test.each([
  { what: 'a video', save: () => SavePhoto.saveVideo(videoUrl), done: '保存相册成功' },
  { what: 'a video with `showToast: false`', save: () => SavePhoto.saveVideo(videoUrl, { showToast: false }), done: undefined },
  { what: 'an image', save: () => SavePhoto.saveNetworkImg(pictureUrl), done: '保存相册成功' },
  { what: 'an image with `showLoading: false`', save: () => SavePhoto.saveNetworkImg(pictureUrl, { showLoading: false }), done: undefined },
  { what: 'an image on the phone', save: () => SavePhoto.saveNetworkImg('/temp/a.png', { showLoading: false }), done: '保存相册成功' },
])('shows a toast if saving $what fails, and after success if wanted', async ({ save, done }) => {
  expect(await save()).toBe(true)
  expect(lastToast()).toBe(done)
  toasts.queue = []
  isSuccess = false
  expect(await save()).toBe(false)
  expect(lastToast()).toBe('保存失败')
})

test.each([
  ['an interrupted download', () => vi.mocked(downloads.toFile).mockResolvedValue('failed'), () => SavePhoto.saveVideo(videoUrl)],
  [
    'an image that can’t be loaded',
    () => vi.mocked(http.getBytes).mockRejectedValue(new Error()),
    () => SavePhoto.saveNetworkImg(pictureUrl),
  ],
])('shows a failure after %s', async (_what, causeFailure, save) => {
  causeFailure()
  expect(await save()).toBe(false)
  expect(lastToast()).toBe('保存失败')
  expect(gallery.saveFile).not.toHaveBeenCalled()
})

test('saves images in their order, even if a later one loads first', async () => {
  const [firstImage, secondImage] = [new Blob(['1']), new Blob(['2'])]
  const slowDownload = Promise.withResolvers<Blob>()
  vi.mocked(http.getBytes).mockReturnValueOnce(slowDownload.promise).mockResolvedValueOnce(secondImage)
  const firstSave = SavePhoto.saveNetworkImg(pictureUrl)
  const secondSave = SavePhoto.saveNetworkImg(pictureUrl, { after: firstSave })
  await expect.poll(() => http.getBytes).toHaveBeenCalledTimes(2)
  slowDownload.resolve(firstImage)
  await secondSave
  expect(vi.mocked(gallery.saveImage).mock.calls).toEqual([[firstImage], [secondImage]])
})

test('downloads nothing if the storage permission is refused', async () => {
  vi.spyOn(permissions, 'request').mockResolvedValue('denied')
  expect(await SavePhoto.saveVideo(videoUrl)).toBe(false)
  expect(downloads.toFile).not.toHaveBeenCalled()
  expect(lastToast()).toBeUndefined()
})

test.each([
  ['arrives', () => new Blob(['1'])],
  ['fails to load', () => Promise.reject(new Error())],
])('does not save an image that %s after the login has ended, and shows no toast', async (_what, load) => {
  const { promise: response, resolve: respond } = Promise.withResolvers<void>()
  vi.mocked(http.getBytes).mockReturnValue(response.then(load))
  void SavePhoto.saveNetworkImg(pictureUrl, { showLoading: false })
  await expect.poll(() => http.getBytes).toHaveBeenCalled()
  endLogin()
  respond()
  await wait(10)
  expect(gallery.saveImage).not.toHaveBeenCalled()
  expect(lastToast()).toBeUndefined()
})
