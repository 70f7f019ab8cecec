import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { ChatService } from '../../../stand-in/chat/service'
import { type Client, expectSuccess, memoryDisk, sendOptions, startLoggedIn, startService } from '../../../stand-in/chat/testClients'
import { wait } from '../wait'
import { ChatCode, type Content, type DownloadProgress, ElemType, type Message } from '.'
import type { Disk } from './phone/disk'

const [sales, lawyer] = ['u1001', 'u1004']
let service: ChatService

beforeEach(async () => {
  service = await startService()
})

async function picture(width: number, height: number) {
  const canvas = new OffscreenCanvas(width, height)
  canvas.getContext('2d')!.fillRect(0, 0, 10, 10)
  return canvas.convertToBlob({ type: 'image/png' })
}

test('images, voice messages, videos and files arrive complete', async () => {
  const bytes = crypto.getRandomValues(new Uint8Array(60_000))
  const video = new Blob(Array(8).fill(bytes), { type: 'video/mp4' })
  const disk = memoryDisk({
    '/temp/a.png': await picture(1600, 800),
    '/temp/v.mp4': video,
    '/temp/v.jpg': await picture(640, 360),
    '/temp/s.m4a': new Blob([bytes], { type: 'audio/mp4' }),
    '/temp/合同 1.pdf': new Blob([bytes], { type: 'application/pdf' }),
  })
  const [one, other] = [await startLoggedIn(service, sales, disk), await startLoggedIn(service, lawyer)]
  const arrived: Message[] = []
  const percents: number[] = []
  other.chat.onMessages({ new: (message) => arrived.push(message) })
  one.chat.onMessages({ sendProgress: (_message, percent) => percents.push(percent) })
  const made = [
    await expectSuccess(one.chat.createVideo('/temp/v.mp4', 'mp4', 7, '/temp/v.jpg')),
    await expectSuccess(one.chat.createImage('/temp/a.png')),
    await expectSuccess(one.chat.createSound('/temp/s.m4a', 5)),
    await expectSuccess(one.chat.createFile('/temp/合同 1.pdf', '')),
  ]
  for (const { id, messageInfo } of made) {
    const to = sendOptions(id, { receiver: lawyer })
    const sent = await expectSuccess(one.chat.sendMessage(to))
    expect(sent.imageElem?.path).toBe(messageInfo.imageElem?.path)
  }
  await expect.poll(() => arrived).toHaveLength(4)
  const [{ videoElem }, { imageElem }, { soundElem }, { fileElem }] = arrived as [Message, Message, Message, Message]
  expect(videoElem).toMatchObject({ videoPath: '', duration: 7, videoSize: 480_000, snapshotWidth: 640, snapshotHeight: 360 })
  expect((await (await fetch(videoElem!.videoUrl)).blob()).size).toBe(480_000)
  expect(new Uint8Array(await (await fetch(soundElem!.url)).arrayBuffer())).toEqual(bytes)
  expect(imageElem!.imageList.map(({ type, width, height }) => [type, width, height])).toEqual([
    [0, 1600, 800],
    [1, 1440, 720],
    [2, 720, 360],
  ])
  expect(fileElem).toMatchObject({ fileName: '合同 1.pdf', fileSize: 60_000, path: '' })
  const otherCover = { elemType: ElemType.video, videoElem: { ...videoElem!, snapshotUrl: soundElem!.url } }
  expect(() => service.as(lawyer).deliver({ ...sendOptions('m1'), receiver: sales, content: otherCover })).toThrow('内容有误')

  expect(percents.slice(0, percents.indexOf(100) + 1).length).toBeGreaterThan(2)
  expect(percents.slice(0, percents.indexOf(100)).every((percent, index) => !index || percent >= percents[index - 1]!)).toBe(true)

  expect(await one.chat.createImage('/temp/none.png')).toEqual({ code: ChatCode.noFile, desc: 'filePath is not found', data: null })
})

/** Returns the packets with pieces of files that the app has sent. */
const piecesFrom = ({ connection }: Client) => connection.sent.filter((packet) => typeof packet !== 'string')

test('a large file is uploaded in parallel pieces with little overhead, and resumes after a disconnect', async () => {
  const bytes = new Uint8Array(1_200_000).map((_, index) => index % 251)
  const one = await startLoggedIn(service, sales, memoryDisk({ '/temp/a.zip': new Blob([bytes]) }))
  const percents: number[] = []
  one.chat.onMessages({ sendProgress: (_message, percent) => percents.push(percent) })
  const send = async () =>
    expectSuccess(one.chat.sendMessage(sendOptions((await expectSuccess(one.chat.createFile('/temp/a.zip', ''))).id, { receiver: lawyer })))

  one.connection.heldText = '"url":""'
  const sent = send()
  await expect.poll(() => piecesFrom(one)).toHaveLength(2) // both are sent before the first response
  one.connection.releaseHeld()
  await sent
  expect(piecesFrom(one).reduce((sum, { length }) => sum + length, 0)).toBeLessThan(1_202_000)

  percents.length = 0
  one.connection.bytesPerMs = 2000
  const again = send()
  await expect.poll(() => percents.at(-1)).toBeGreaterThan(10)
  one.connection.losesResponses = true // pieces still reach the service, but its responses are lost
  await wait(100)
  one.connection.cut()
  one.connection.restore()
  const { fileElem } = await again
  expect(new Uint8Array(await (await fetch(fileElem!.url)).arrayBuffer())).toEqual(bytes)
  expect(percents).toEqual(percents.toSorted((a, b) => a - b))
})

test('messages sent together arrive in order, whatever their size', async () => {
  const disk = memoryDisk({ '/temp/big.pdf': new Blob([new Uint8Array(3_000_000)]), '/temp/small.png': await picture(20, 10) })
  const [one, other] = [await startLoggedIn(service, sales, disk), await startLoggedIn(service, lawyer)]
  const arrived: ElemType[] = []
  other.chat.onMessages({ new: ({ elemType }) => arrived.push(elemType) })
  const made = [
    await expectSuccess(one.chat.createFile('/temp/big.pdf', '合同.pdf')),
    await expectSuccess(one.chat.createImage('/temp/small.png')),
    await expectSuccess(one.chat.createText('请查收')),
  ]
  vi.useFakeTimers({ toFake: ['setTimeout'] }) // otherwise the text overtakes the slow upload after a timeout
  onTestFinished(() => void vi.useRealTimers())
  await Promise.all(made.map(({ id }) => one.chat.sendMessage(sendOptions(id, { receiver: lawyer }))))
  await expect.poll(() => arrived).toEqual([ElemType.file, ElemType.image, ElemType.text])
})

test('a downloaded file is still available after a restart', async () => {
  const stored: Record<string, Blob> = {}
  let canFetch = false
  const disk = async () => {
    const { toFile, ...others } = await memoryDisk(stored)()
    return { ...others, toFile: async (url: string, path: string) => (canFetch ? toFile(url, path) : 'failed') }
  }
  const one = await startLoggedIn(service, sales, disk)
  const [letter] = (
    await expectSuccess(one.chat.searchLocalMessages({ conversationID: 'c2c_c5001', keywords: ['律师函'], pageIndex: 0, pageSize: 5 }))
  ).messages
  const progress: DownloadProgress[] = []
  one.chat.onMessages({ downloadProgress: (report) => progress.push(report) })
  await expectSuccess(one.chat.downloadMessage(letter!.msgID, ElemType.file, 0, false))
  await expect.poll(() => progress).toMatchObject([{ isFinished: false, isError: true, path: '' }])
  canFetch = true
  await expectSuccess(one.chat.downloadMessage(letter!.msgID, ElemType.file, 0, false))
  await expect.poll(() => progress.at(-1)).toMatchObject({ msgID: letter!.msgID, isFinished: true, isError: false })
  const { path } = progress.at(-1)!
  expect(path, 'it is called what it is called, also for other apps').toMatch(/\/律师函（草稿）\.txt$/)
  expect(await stored[path]!.text()).toContain('186,000元')
  expect((await expectSuccess(one.chat.findMessages([letter!.msgID])))[0]!.fileElem!.localUrl).toBe(path)
  const again = await startLoggedIn(service, sales, memoryDisk(stored))
  expect((await expectSuccess(again.chat.findMessages([letter!.msgID])))[0]!.fileElem!.localUrl).toBe(path)
  await again.chat.forgetAccounts()
  expect(stored).toEqual({})

  const slowDisk: Disk = async () => ({
    ...(await memoryDisk(stored)()),
    toFile: (_url, _path, transfer) => new Promise((resolve) => (transfer!.signal!.onabort = () => resolve('cancelled'))),
  })
  const last = await startLoggedIn(service, sales, slowDisk)
  await expectSuccess(last.chat.downloadMessage(letter!.msgID, ElemType.file, 0, false))
  await last.chat.forgetAccounts() // does not wait for the download
})

test('sent files are not downloaded again, and deleting a conversation deletes its files unless they are still to be sent elsewhere', async () => {
  const names = ['a', 'b', 'c'].map((name) => `/temp/${name}.pdf`)
  const stored: Record<string, Blob> = Object.fromEntries(names.map((path) => [path, new Blob([path])]))
  const one = await startLoggedIn(service, sales, memoryDisk(stored))
  const send = async (path: string, receiver: string) =>
    (await one.chat.sendMessage(sendOptions((await expectSuccess(one.chat.createFile(path, ''))).id, { receiver }))).data!
  const [sent] = [await send('/temp/a.pdf', lawyer), await send('/temp/b.pdf', 'u1002'), await send('/temp/c.pdf', lawyer)]
  service.block('u1002', sales, true)
  await send('/temp/c.pdf', 'u1002') // refused, so the file is kept for another attempt

  const again = await startLoggedIn(service, sales, memoryDisk(stored))
  expect((await expectSuccess(again.chat.findMessages([sent.msgID])))[0]!.fileElem).toMatchObject({ path: '', localUrl: '/temp/a.pdf' })
  await expectSuccess(again.chat.deleteConversation(`c2c_${lawyer}`))
  await expect.poll(() => Object.keys(stored)).toEqual(['/temp/b.pdf', '/temp/c.pdf'])
})

test('a received message cannot open, forward or replace a file on this phone by its path', async () => {
  const mine = '/temp/结算.pdf'
  const disk = memoryDisk({ [mine]: new Blob(['结算']) })
  const [one, other] = [await startLoggedIn(service, sales, disk), service.as(lawyer)]
  const events: unknown[] = []
  one.chat.onMessages({ new: (message) => events.push(message), modified: (message) => events.push(message) })
  one.chat.onConversations({ changed: (list) => events.push(list) })

  const { url } = other.putFile({ uuid: 'f1', name: '合同.pdf', type: '', size: 6, at: 0 }, new TextEncoder().encode('abcdef'))
  const stored = { path: mine, UUID: 'f1', url: mine, localUrl: mine }
  const video = { UUID: 'f1', videoPath: mine, videoUrl: mine, localVideoUrl: mine }
  const contents = [
    { elemType: ElemType.file, fileElem: { ...stored, fileName: '合同.pdf', url } },
    { elemType: ElemType.sound, soundElem: stored },
    { elemType: ElemType.image, imageElem: { path: mine, imageList: [{ uuid: 'f1', url: mine, localUrl: mine }] } },
    { elemType: ElemType.video, videoElem: { ...video, snapshotPath: mine, snapshotUrl: mine, localSnapshotUrl: mine } },
  ] as Content[]
  const sent = contents.map((content) => service.post({ from: lawyer, userID: sales }, content))
  const msgIDs = sent.map(({ msgID }) => msgID)
  const content = { elemType: ElemType.merged, mergerElem: { title: '聊天记录', abstractList: [] } }
  const record = other.deliver({ ...sendOptions('m1'), receiver: sales, content, merged: msgIDs })
  other.modifyMessage(sent[0]!)
  await expect.poll(() => events.length).toBeGreaterThan(contents.length + 1)

  const page = { userID: lawyer, count: 20, direction: 'older' } as const
  const found = await expectSuccess(one.chat.findMessages(msgIDs))
  const responses = [
    events,
    found,
    await expectSuccess(one.chat.getHistoryMessageList({ ...page, source: 'cloud' })),
    await expectSuccess(one.chat.getHistoryMessageList({ ...page, source: 'local' })),
    await expectSuccess(one.chat.downloadMergerMessage(record.msgID)),
    await expectSuccess(one.chat.searchLocalMessages({ conversationID: `c2c_${lawyer}`, keywords: ['合同'], pageIndex: 0, pageSize: 5 })),
    await expectSuccess(one.chat.getConversationList('0', 20)),
    await expectSuccess(one.chat.modifyMessage(found[0]!)),
  ]
  for (const answer of responses) expect(JSON.stringify(answer)).not.toContain(mine)

  const { id } = await expectSuccess(one.chat.createForward(msgIDs[0]!))
  const forwarded = await expectSuccess(one.chat.sendMessage(sendOptions(id, { receiver: 'u1002' })))
  expect(await (await fetch(forwarded.fileElem!.url)).text()).toBe('abcdef')
  expect(piecesFrom(one)).toEqual([])
  expect((await expectSuccess(one.chat.findMessages([msgIDs[0]!])))[0]!.fileElem!.localUrl).toBe('')
})
