import { expect, test, vi } from 'vitest'
import { chat, type DownloadProgress, ElemType, ImageType } from '../../platform/chat'
import { fileDownloads } from './downloads'

const report = (msgID: string, progress: Partial<DownloadProgress>) =>
  chat.events.messages.fire('downloadProgress', {
    ...{ msgID, elemType: ElemType.file, imageType: ImageType.original, isSnapshot: false },
    ...{ currentSize: 0, totalSize: 100, isFinished: false, isError: false, errorCode: 0, errorDesc: '', path: '' },
    ...progress,
  })

test('files come one at a time, in the order of the taps, and one that is refused or breaks off makes way for the next', async () => {
  const download = vi.spyOn(chat, 'downloadMessage').mockResolvedValue({ code: 0, desc: '', data: undefined })
  download.mockResolvedValueOnce({ code: 1, desc: '', data: null })
  for (const msgID of ['refused', 'broken', 'whole', 'broken']) fileDownloads.addWaitingList(msgID)
  const asked = () => download.mock.calls.map(([msgID]) => msgID)

  await expect.poll(() => asked()).toEqual(['refused', 'broken'])
  report('broken', { currentSize: 40 })
  report('broken', { isError: true })
  await expect.poll(() => asked()).toEqual(['refused', 'broken', 'whole'])
  expect(fileDownloads.getMessageProgress('broken')).toBe(0)

  const shown = [40, 30, 60, 100].map((currentSize) => {
    report('whole', { currentSize })
    return fileDownloads.getMessageProgress('whole')
  })
  expect(shown).toEqual([40, 40, 60, 99])
  report('whole', { isFinished: true, path: '/temp/a.pdf' })
  await expect.poll(() => fileDownloads.waitingList).toEqual([])
  expect([fileDownloads.getMessageProgress('whole'), fileDownloads.getFileMessageLocation('whole')]).toEqual([100, '/temp/a.pdf'])
  vi.restoreAllMocks()
})
