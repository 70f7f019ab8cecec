import { expect, test, vi } from 'vitest'
import { chat, type DownloadProgress, ElemType, ImageType, type Message, messageWith } from '../../platform/chat'
import { device } from '../../platform/device'
import { fileDownloads } from './downloads'
import { mediaCopies } from './mediaCopies'

const report = (msgID: string, progress: Partial<DownloadProgress>) =>
  chat.events.messages.fire('downloadProgress', {
    ...{ msgID, elemType: ElemType.file, imageType: ImageType.original, isSnapshot: false },
    ...{ currentSize: 0, totalSize: 100, isFinished: false, isError: false, errorCode: 0, errorDesc: '', path: '' },
    ...progress,
  })

test('files are downloaded one at a time in the order of the taps, and a failed one does not block the next', async () => {
  const download = vi.spyOn(chat, 'downloadMessage').mockResolvedValue({ code: 0, desc: '', data: undefined })
  download.mockResolvedValueOnce({ code: 1, desc: '', data: null })
  for (const msgID of ['refused', 'broken', 'whole', 'broken']) fileDownloads.addWaitingList(msgID)
  const getRequestedIDs = () => download.mock.calls.map(([msgID]) => msgID)

  await expect.poll(() => getRequestedIDs()).toEqual(['refused', 'broken'])
  report('broken', { currentSize: 40 })
  report('broken', { isError: true })
  await expect.poll(() => getRequestedIDs()).toEqual(['refused', 'broken', 'whole'])
  expect(fileDownloads.getMessageProgress('broken')).toBe(0)

  const percentages = [40, 30, 60, 100].map((currentSize) => {
    report('whole', { currentSize })
    return fileDownloads.getMessageProgress('whole')
  })
  expect(percentages).toEqual([40, 40, 60, 99])
  report('whole', { isFinished: true, path: '/temp/a.pdf' })
  await expect.poll(() => fileDownloads.waitingList).toEqual([])
  expect([fileDownloads.getMessageProgress('whole'), fileDownloads.getFileMessageLocation('whole')]).toEqual([100, '/temp/a.pdf'])
  vi.restoreAllMocks()
})

test.each([
  { isMetered: false, kept: ['cover', 'picture 0', 'picture 1', 'picture 2', 'video', 'voice'] },
  { isMetered: true, kept: ['cover', 'picture 2', 'voice'] },
])(
  'stores media on the phone when they are shown, but no large files on a metered connection (metered: $isMetered)',
  async ({ isMetered, kept }) => {
    vi.spyOn(device, 'hasMeteredConnection').mockReturnValue(isMetered)
    const download = vi.spyOn(chat, 'downloadMessage').mockResolvedValue({ code: 1, desc: '', data: null })
    const pictures = Object.values(ImageType).map((type) => ({ type, localUrl: '' }))
    const elements = {
      voice: { elemType: ElemType.sound, soundElem: { localUrl: '' } },
      video: { elemType: ElemType.video, videoElem: { localVideoUrl: '', snapshotUrl: 'https://a.cn/1.jpg', localSnapshotUrl: '' } },
      picture: { elemType: ElemType.image, imageElem: { imageList: pictures } },
    }
    for (const [msgID, element] of Object.entries(elements)) mediaCopies.download(messageWith({ msgID, ...(element as Partial<Message>) }))
    const getRequestedFiles = () =>
      download.mock.calls
        .map(([msgID, , type, isSnapshot]) => (isSnapshot ? 'cover' : msgID === 'picture' ? `${msgID} ${type}` : msgID))
        .sort()
    await expect.poll(getRequestedFiles).toEqual(kept)
    vi.restoreAllMocks()
  },
)
