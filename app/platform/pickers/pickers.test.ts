import { afterEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import videoAddress from '../../../stand-in/samples/video.mp4?url'
import { button } from '../../../test/button'
import { files } from '../files'
import { pickers } from '.'
import { encodeAsJpeg } from './pictures'

afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

async function createPicture(name: string, width = 400, height = 300) {
  const canvas = new OffscreenCanvas(width, height)
  const context = canvas.getContext('2d')!
  context.fillStyle = 'red'
  context.fillRect(0, 0, width / 2, height)
  return new File([await encodeAsJpeg({ image: canvas, width, height })], name, { type: 'image/jpeg' })
}

/** Adds EXIF data to a JPEG, as many phones do for photos in portrait format: the browser turns it by 90 degrees. */
function turn(jpeg: File) {
  const mark = '\xff\xe1\0"Exif\0\0MM\0*\0\0\0\b\0\x01\x01\x12\0\x03\0\0\0\x01\0\x06\0\0\0\0\0\0'
  const markBytes = Uint8Array.from(mark, (character) => character.charCodeAt(0))
  return new File([jpeg.slice(0, 2), markBytes, jpeg.slice(2)], jpeg.name, { type: jpeg.type })
}

/** Mocks the phone's file chooser. Without files, the choice is cancelled. */
function mockChooser(chosen: File[]) {
  const inputs: HTMLInputElement[] = []
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    inputs.push(this)
    const transfer = new DataTransfer()
    for (const file of chosen) transfer.items.add(file)
    this.files = transfer.files
    this.dispatchEvent(new Event(chosen.length ? 'change' : 'cancel'))
  })
  vi.spyOn(navigator.userActivation, 'isActive', 'get').mockReturnValue(true)
  return inputs
}

async function sizeAt(path: string) {
  const { width, height } = await createImageBitmap(await files.read(path))
  return { width, height }
}

/** The average colour of an image. */
async function colourAt(path: string) {
  const context = new OffscreenCanvas(1, 1).getContext('2d')!
  context.drawImage(await createImageBitmap(await files.read(path)), 0, 0, 1, 1)
  return [...context.getImageData(0, 0, 1, 1).data]
}

test('copies chosen files under their own names, and leaves out other types with a message', async () => {
  const inputs = mockChooser([new File(['a'], '合同.PDF', { type: 'application/pdf' }), new File(['b'], '合同.exe')])
  const pendingChoice = pickers.documents({ extensions: ['pdf', 'doc'], multiple: true })
  const dialog = page.getByRole('dialog', { name: '只能选择 pdf、doc 格式的文件' })
  await expect.element(dialog.getByText('合同.exe 未添加')).toBeVisible()
  await dialog.getByRole('button').click()
  const picked = await pendingChoice
  expect(picked).toEqual([
    { path: expect.stringMatching(/\/合同\.PDF$/), name: '合同.PDF', size: 1, mime: 'application/pdf', kind: 'file' },
  ])
  expect(await (await files.read(picked[0]!.path)).text()).toBe('a')
  expect(inputs[0]).toMatchObject({ accept: '.pdf,.doc', multiple: true })
})

test('leaves out an image that is in cloud storage while the phone is offline, but not the others', async () => {
  const localPicture = await createPicture('这里.jpg')
  const cloudPicture = await createPicture('云端.jpg')
  mockChooser([localPicture, cloudPicture])
  vi.spyOn(Blob.prototype, 'arrayBuffer')
    .mockResolvedValueOnce(await localPicture.slice(0, 8).arrayBuffer())
    .mockRejectedValueOnce(new DOMException('', 'NotReadableError'))
  const pendingChoice = pickers.systemImages()
  await expect.element(page.getByText('云端.jpg 未添加')).toBeVisible()
  await button('知道了').click()
  expect((await pendingChoice).map(({ name }) => name)).toEqual(['这里.jpg'])
})

test('leaves out broken videos, sounds and images, whatever their file names, with a message', async () => {
  const video = await (await fetch(videoAddress)).blob()
  const brokenFiles = [
    new File([], '空.mp4'),
    new File(['这是一段文字'], '文字.mp4'),
    new File([], '空.mp3'),
    new File(['文字'], '文字.jpg'),
  ]
  const goodFiles = [new File([video], '我.mp4'), await createPicture('我.jpg')]
  const heicFile = new File(['ftypheic'.padStart(12, '\0')], '我.heic')
  const typeOf = { mp4: 'video/mp4', mp3: 'audio/mpeg', jpg: 'image/jpeg', heic: 'image/heic' }
  const withMimeTypes = [...brokenFiles, heicFile, ...goodFiles].map(
    (file) => new File([file], file.name, { type: typeOf[file.name.split('.')[1] as 'mp4'] }),
  )
  mockChooser(withMimeTypes)
  const picked = pickers.gallery()
  const dialog = page.getByRole('dialog', { name: '文件为空或已损坏' })
  await expect.element(dialog.getByText('空.mp4、文字.mp4、空.mp3、文字.jpg 未添加')).toBeVisible()
  await dialog.getByRole('button').click()
  const heicDialog = page.getByRole('dialog', { name: '请截屏后选择截图' })
  await expect.element(heicDialog.getByText('我.heic 未添加')).toBeVisible()
  await heicDialog.getByRole('button').click()
  expect((await picked).map(({ name }) => name)).toEqual(['我.mp4', '我.jpg'])
})

test('a cancelled choice returns an empty list or null', async () => {
  mockChooser([])
  expect(await pickers.imageGrid({ max: 8 })).toEqual([])
  expect(await pickers.photo()).toBeNull()
  expect(await pickers.systemVideo()).toBeNull()
})

test('leaves out only the files that do not fit into the storage, with a message', async () => {
  mockChooser([new File(['a'], '一.txt'), new File(['b'], '二.txt')])
  vi.spyOn(files, 'write').mockRejectedValueOnce(new Error('The disk is full'))
  const picked = pickers.documents({ multiple: true })
  await page.getByRole('dialog', { name: '手机存储已满或不可用，1 个文件未能添加' }).getByRole('button', { name: '知道了' }).click()
  expect(await picked).toHaveLength(1)
})

test('asks for another touch when the last one is too old for the chooser', async () => {
  mockChooser([await createPicture('a.jpg')])
  vi.spyOn(navigator.userActivation, 'isActive', 'get').mockReturnValue(false)
  const picked = pickers.photo()
  await button('打开相机').click()
  expect(await picked).toMatchObject({ kind: 'image', name: 'a.jpg' })
})

test('if too many images are chosen, the user selects which of them to keep', async () => {
  mockChooser(await Promise.all(['1.jpg', '2.jpg', '3.jpg'].map((name) => createPicture(name))))
  const picked = pickers.imageGrid({ max: 2 })
  await expect.element(button('3.jpg')).toBeDisabled()
  await button('1.jpg').click()
  await button('3.jpg').click()
  await button('确定').click()
  expect((await picked).map(({ name }) => name)).toEqual(['2.jpg', '3.jpg'])
})

test('crops a photo in portrait format by dragging a corner', async () => {
  const path = `${await files.tempDir()}/大.jpg`
  await files.write(path, turn(await createPicture('大.jpg', 1000, 500))) // the upper half is red
  const pendingCrop = pickers.crop(path)
  await expect.element(page.getByRole('heading', { name: '图片裁剪' })).toBeVisible()
  const corner = document.querySelector('[data-corner="right bottom"]')!
  await expect.poll(() => corner.parentElement!.getBoundingClientRect().width).toBeGreaterThan(300)
  const { left, top, width, height } = corner.parentElement!.getBoundingClientRect()
  const touch = (type: string, x: number, y: number) =>
    corner.dispatchEvent(new PointerEvent(type, { clientX: x, clientY: y, pointerId: 1, bubbles: true }))
  vi.spyOn(Element.prototype, 'setPointerCapture').mockImplementation(() => {})
  touch('pointerdown', left + width, top + height)
  touch('pointermove', left + width * 2, top + height / 2)
  touch('pointerup', left + width * 2, top + height / 2)
  await button('完成').click()
  const croppedPath = (await pendingCrop)!
  expect(await sizeAt(croppedPath)).toEqual({ width: 500, height: 500 })
  expect(await colourAt(croppedPath)).toEqual([254, 0, 0, 255])

  const cancelledCrop = pickers.crop(path)
  await button('返回').click()
  expect(await cancelledCrop).toBeNull()
})

test('an image that is cropped while choosing replaces the original', async () => {
  mockChooser([await createPicture('1.png'), await createPicture('2.png')])
  const picked = pickers.gallery({ onEdit: () => {} })
  await button('编辑').first().click()
  const image = page.getByRole('dialog', { name: '图片裁剪' }).element().querySelector('img')!
  await expect.poll(() => image.naturalWidth).toBeGreaterThan(0)
  await button('完成').click()
  await button('确定').click()
  expect((await picked).map(({ name }) => name)).toEqual(['1.jpg', '2.png'])
})

test('reduces images to smaller JPEGs, and returns null for other files', async () => {
  const folder = await files.tempDir()
  await files.write(`${folder}/b`, 'no picture')
  for (const [width, height, expectedSize] of [
    [4000, 3000, { width: 2560, height: 1920 }],
    [1080, 4000, { width: 1080, height: 4000 }],
  ] as const) {
    await files.write(`${folder}/a`, await createPicture('a', width, height))
    expect(await pickers.compressToJpeg(`${folder}/a`, `${folder}/a.jpeg`)).toBe(`${folder}/a.jpeg`)
    expect(await sizeAt(`${folder}/a.jpeg`)).toEqual(expectedSize)
  }
  expect(await pickers.compressToJpeg(`${folder}/b`, `${folder}/b.jpeg`)).toBeNull()
})

test('opens a camera again after another app has taken it, or shows an error', async () => {
  const getUserMedia = vi.spyOn(navigator.mediaDevices, 'getUserMedia')
  const pendingCapture = pickers.capture()
  const shutter = button(/轻触拍照/)
  const loseCamera = async () => {
    await expect.element(shutter).toBeVisible()
    const stream: MediaStream = await getUserMedia.mock.results.at(-1)!.value
    const [track] = stream.getVideoTracks()
    track!.stop()
    track!.dispatchEvent(new Event('ended'))
    await expect.element(shutter).not.toBeInTheDocument()
  }
  await loseCamera()
  await expect.element(shutter).toBeVisible()
  getUserMedia.mockRejectedValue(new DOMException('', 'NotReadableError'))
  await loseCamera()
  await expect.element(page.getByText('无法打开相机')).toBeVisible()
  await button('关闭').click()
  expect(await pendingCapture).toBeNull()
})

test('a photo can be taken again if the camera was lost during the first attempt', async () => {
  const getUserMedia = vi.spyOn(navigator.mediaDevices, 'getUserMedia')
  vi.stubGlobal(
    'ImageCapture',
    class {
      takePhoto = () => new Promise(() => {})
    },
  )
  const pendingCapture = pickers.capture()
  const shutter = button(/轻触拍照/)
  await shutter.click()
  await expect.element(shutter).not.toBeInTheDocument()
  const [track] = ((await getUserMedia.mock.results.at(-1)!.value) as MediaStream).getVideoTracks()
  track!.stop()
  track!.dispatchEvent(new Event('ended'))
  await expect.element(shutter).toBeVisible()
  await userEvent.keyboard('{Escape}')
  expect(await pendingCapture).toBeNull()
})

test('turns a camera off before opening the other one, and when the app goes to the background', async () => {
  const openCamera = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices)
  const streams: MediaStream[] = []
  const activeStates = () => streams.map(({ active }) => active)
  const statesBeforeOpening: boolean[][] = []
  const getUserMedia = vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(async (constraints) => {
    statesBeforeOpening.push(activeStates())
    streams.push(await openCamera(constraints))
    return streams.at(-1)!
  })
  const pendingCapture = pickers.capture()
  const shutter = button(/轻触拍照/)
  const turnRound = () => (button('切换摄像头').element() as HTMLElement).click()
  await expect.element(shutter).toBeVisible()
  turnRound()
  await expect.poll(activeStates).toEqual([false, true])
  await expect.element(shutter).toBeVisible()

  const isHidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  document.dispatchEvent(new Event('visibilitychange'))
  expect(activeStates()).toEqual([false, false])
  // The phone was locked while a finger was on the shutter.
  shutter.element().dispatchEvent(new PointerEvent('pointercancel', { bubbles: true }))
  isHidden.mockReturnValue(false)
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.poll(activeStates).toEqual([false, false, true])
  expect(statesBeforeOpening).toEqual([[], [false], [false, false]])

  getUserMedia.mockReturnValueOnce(new Promise(() => {})) // the camera never responds
  turnRound()
  await expect.poll(() => getUserMedia.mock.calls.length).toBe(4)
  turnRound()
  await expect.element(shutter).toBeVisible()
  await userEvent.keyboard('{Escape}')
  expect(await pendingCapture).toBeNull()
})

test('a tap takes a photo, and holding the button records a video up to the longest duration', async () => {
  // A camera that can't take photos. A frame of the preview is used instead.
  vi.stubGlobal(
    'ImageCapture',
    class {
      takePhoto = () => new Promise((_, reject) => setTimeout(reject, 20))
    },
  )
  const openCamera = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices)
  // Small videos are encoded faster.
  const openSmallCamera = ({ audio }: MediaStreamConstraints = {}) => openCamera({ audio, video: { width: 320 } })
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(openSmallCamera)
  const pendingPhoto = pickers.capture()
  const shutter = button(/轻触拍照/)
  vi.spyOn(Element.prototype, 'setPointerCapture').mockImplementation(() => {})
  const touch = (type: string) => shutter.element().dispatchEvent(new PointerEvent(type, { bubbles: true }))
  await expect.element(shutter).toBeVisible()
  touch('pointerdown')
  touch('pointerup')
  await button('编辑').click()
  const capture = (await pendingPhoto)!
  expect(capture).toMatchObject({ editChosen: true, item: { kind: 'image', mime: 'image/jpeg' } })
  expect(await colourAt(capture.item.path), 'an empty photo').not.toEqual([255, 255, 255, 255])

  const pendingVideo = pickers.capture()
  await expect.element(shutter).toBeVisible()
  const pressedAt = performance.now()
  touch('pointerdown')
  await expect.element(shutter).toHaveAttribute('data-recording', 'true')
  touch('pointerup')
  await button('确认').click()
  const { item, editChosen } = (await pendingVideo)!
  expect(item).toMatchObject({ kind: 'video', mime: 'video/mp4', name: expect.stringMatching(/\.mp4$/) })
  expect(item.seconds).toBeGreaterThan(0)
  expect(performance.now() - pressedAt, 'a second after the long press').toBeGreaterThan(1300)
  expect(editChosen).toBe(false)

  const emptyCapture = pickers.capture()
  const recordedData = vi.spyOn(MediaRecorder.prototype, 'ondataavailable', 'set').mockReturnValue()
  await expect.element(shutter).toBeVisible()
  touch('pointerdown')
  await expect.element(shutter).toHaveAttribute('data-recording', 'true')
  touch('pointerup')
  await expect.element(page.getByText('拍摄失败，请重拍')).toBeVisible()
  expect(button('确认').query()).toBeNull()
  recordedData.mockRestore()
  await userEvent.keyboard('{Escape}')
  await emptyCapture

  const thumbnail = await pickers.videoThumbnail(item.path, `${await files.tempDir()}/film.jpeg`)
  const { width, height } = await sizeAt(thumbnail)
  expect(Math.max(width, height)).toBe(128)

  const longCapture = pickers.capture({ maxSeconds: 1 })
  await expect.element(shutter).toBeVisible()
  touch('pointerdown')
  await expect.element(button('重拍')).toBeVisible()
  await userEvent.keyboard('{Escape}')
  expect(await longCapture).toBeNull()
  expect(document.querySelector('dialog')).toBeNull()
})
