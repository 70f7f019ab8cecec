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

async function createPicture(width: number, height: number) {
  const canvas = new OffscreenCanvas(width, height)
  canvas.getContext('2d')!.fillRect(0, 0, 10, 10)
  return canvas.convertToBlob({ type: 'image/png' })
}

test('images, voice messages, videos and files arrive complete', async () => {
  const bytes = crypto.getRandomValues(new Uint8Array(60_000))
  const video = new Blob(Array(8).fill(bytes), { type: 'video/mp4' })
  const disk = memoryDisk({
    '/temp/a.png': await createPicture(1600, 800),
    '/temp/v.mp4': video,
    '/temp/v.jpg': await createPicture(640, 360),
    '/temp/s.m4a': new Blob([bytes], { type: 'audio/mp4' }),
    '/temp/合同 1.pdf': new Blob([bytes], { type: 'application/pdf' }),
  })
  const [client, lawyerClient] = [await startLoggedIn(service, sales, disk), await startLoggedIn(service, lawyer)]
  const arrivedMessages: Message[] = []
  const percents: number[] = []
  lawyerClient.chat.onMessages({ new: (message) => arrivedMessages.push(message) })
  client.chat.onMessages({ sendProgress: (_message, percent) => percents.push(percent) })
  const createdMessages = [
    await expectSuccess(client.chat.createVideo('/temp/v.mp4', 'mp4', 7, '/temp/v.jpg')),
    await expectSuccess(client.chat.createImage('/temp/a.png')),
    await expectSuccess(client.chat.createSound('/temp/s.m4a', 5)),
    await expectSuccess(client.chat.createFile('/temp/合同 1.pdf', '')),
  ]
  for (const { id, messageInfo } of createdMessages) {
    const options = sendOptions(id, { receiver: lawyer })
    const sentMessage = await expectSuccess(client.chat.sendMessage(options))
    expect(sentMessage.imageElem?.path).toBe(messageInfo.imageElem?.path)
  }
  await expect.poll(() => arrivedMessages).toHaveLength(4)
  const [{ videoElem }, { imageElem }, { soundElem }, { fileElem }] = arrivedMessages as [Message, Message, Message, Message]
  expect(videoElem).toMatchObject({ videoPath: '', duration: 7, videoSize: 480_000, snapshotWidth: 640, snapshotHeight: 360 })
  expect((await (await fetch(videoElem!.videoUrl)).blob()).size).toBe(480_000)
  expect(new Uint8Array(await (await fetch(soundElem!.url)).arrayBuffer())).toEqual(bytes)
  expect(imageElem!.imageList.map(({ type, width, height }) => [type, width, height])).toEqual([
    [0, 1600, 800],
    [1, 1440, 720],
    [2, 720, 360],
  ])
  expect(fileElem).toMatchObject({ fileName: '合同 1.pdf', fileSize: 60_000, path: '' })
  const contentWithWrongCover = { elemType: ElemType.video, videoElem: { ...videoElem!, snapshotUrl: soundElem!.url } }
  expect(() => service.as(lawyer).deliver({ ...sendOptions('m1'), receiver: sales, content: contentWithWrongCover })).toThrow('内容有误')

  expect(percents.slice(0, percents.indexOf(100) + 1).length).toBeGreaterThan(2)
  expect(percents.slice(0, percents.indexOf(100)).every((percent, index) => !index || percent >= percents[index - 1]!)).toBe(true)

  expect(await client.chat.createImage('/temp/none.png')).toEqual({ code: ChatCode.noFile, desc: 'filePath is not found', data: null })
})

/** Returns the packets in which the app has sent pieces of files. */
const piecesSentBy = ({ connection }: Client) => connection.sent.filter((packet) => typeof packet !== 'string')

test('a large file is uploaded in parallel pieces with little overhead, and the upload resumes after a disconnect', async () => {
  const bytes = new Uint8Array(1_200_000).map((_, index) => index % 251)
  const client = await startLoggedIn(service, sales, memoryDisk({ '/temp/a.zip': new Blob([bytes]) }))
  const percents: number[] = []
  client.chat.onMessages({ sendProgress: (_message, percent) => percents.push(percent) })
  const send = async () =>
    expectSuccess(
      client.chat.sendMessage(sendOptions((await expectSuccess(client.chat.createFile('/temp/a.zip', ''))).id, { receiver: lawyer })),
    )

  client.connection.heldText = '"url":""'
  const firstSend = send()
  await expect.poll(() => piecesSentBy(client)).toHaveLength(2) // both pieces are sent before the first response
  client.connection.releaseHeld()
  await firstSend
  expect(piecesSentBy(client).reduce((sum, { length }) => sum + length, 0)).toBeLessThan(1_202_000)

  percents.length = 0
  client.connection.bytesPerMs = 2000
  const secondSend = send()
  await expect.poll(() => percents.at(-1)).toBeGreaterThan(10)
  client.connection.losesResponses = true // pieces still reach the service, but its responses are lost
  await wait(100)
  client.connection.cut()
  client.connection.restore()
  const { fileElem } = await secondSend
  expect(new Uint8Array(await (await fetch(fileElem!.url)).arrayBuffer())).toEqual(bytes)
  expect(percents).toEqual(percents.toSorted((a, b) => a - b))
})

test('the file of an unsent message is not uploaded after another user has logged in', async () => {
  const client = await startLoggedIn(service, sales, memoryDisk({ '/temp/a.pdf': new Blob(['甲方']) }))
  const { id } = await expectSuccess(client.chat.createFile('/temp/a.pdf', ''))
  const connectFailed = new Promise<unknown>((resolve) => client.chat.onSession({ connectFailed: resolve }))
  client.connection.cut()
  await connectFailed
  await expectSuccess(client.chat.sendMessage(sendOptions(id, { receiver: lawyer })))
  await client.chat.logout()
  client.connection.restore()
  await expectSuccess(client.chat.login(lawyer, service.signatureFor(lawyer)))
  await wait(200)
  expect(piecesSentBy(client)).toEqual([])
})

test('a file that is still being read is not uploaded after the login of another user', async () => {
  const files = await memoryDisk({ '/temp/a.pdf': new Blob(['甲方']) })()
  const read = vi.fn(files.read)
  const client = await startLoggedIn(service, sales, async () => ({ ...files, read }))
  const { id } = await expectSuccess(client.chat.createFile('/temp/a.pdf', ''))
  read.mockClear()
  read.mockImplementation((path) => wait(100).then(() => files.read(path)))
  void client.chat.sendMessage(sendOptions(id, { receiver: lawyer }))
  await expect.poll(() => read).toHaveBeenCalled()
  await expectSuccess(client.chat.login(lawyer, service.signatureFor(lawyer)))
  await wait(200)
  expect(piecesSentBy(client)).toEqual([])
})

test('messages sent together arrive in order, whatever their size', async () => {
  const disk = memoryDisk({ '/temp/big.pdf': new Blob([new Uint8Array(3_000_000)]), '/temp/small.png': await createPicture(20, 10) })
  const [client, lawyerClient] = [await startLoggedIn(service, sales, disk), await startLoggedIn(service, lawyer)]
  const arrivedTypes: ElemType[] = []
  lawyerClient.chat.onMessages({ new: ({ elemType }) => arrivedTypes.push(elemType) })
  const createdMessages = [
    await expectSuccess(client.chat.createFile('/temp/big.pdf', '合同.pdf')),
    await expectSuccess(client.chat.createImage('/temp/small.png')),
    await expectSuccess(client.chat.createText('请查收')),
  ]
  vi.useFakeTimers({ toFake: ['setTimeout'] }) // otherwise the text overtakes the slow upload after a timeout
  onTestFinished(() => void vi.useRealTimers())
  await Promise.all(createdMessages.map(({ id }) => client.chat.sendMessage(sendOptions(id, { receiver: lawyer }))))
  await expect.poll(() => arrivedTypes).toEqual([ElemType.file, ElemType.image, ElemType.text])
})

test('a downloaded file is still available after a restart', async () => {
  const storedFiles: Record<string, Blob> = {}
  let canFetch = false
  const disk = async () => {
    const { toFile, ...otherMethods } = await memoryDisk(storedFiles)()
    return { ...otherMethods, toFile: async (url: string, path: string) => (canFetch ? toFile(url, path) : 'failed') }
  }
  const client = await startLoggedIn(service, sales, disk)
  const [letter] = (
    await expectSuccess(client.chat.searchLocalMessages({ conversationID: 'c2c_c5001', keywords: ['律师函'], pageIndex: 0, pageSize: 5 }))
  ).messages
  const reports: DownloadProgress[] = []
  client.chat.onMessages({ downloadProgress: (report) => reports.push(report) })
  await expectSuccess(client.chat.downloadMessage(letter!.msgID, ElemType.file, 0, false))
  await expect.poll(() => reports).toMatchObject([{ isFinished: false, isError: true, path: '' }])
  canFetch = true
  await expectSuccess(client.chat.downloadMessage(letter!.msgID, ElemType.file, 0, false))
  await expect.poll(() => reports.at(-1)).toMatchObject({ msgID: letter!.msgID, isFinished: true, isError: false })
  const { path } = reports.at(-1)!
  expect(path, 'the file keeps its name, so that other apps show it').toMatch(/\/律师函（草稿）\.txt$/)
  expect(await storedFiles[path]!.text()).toContain('186,000元')
  expect((await expectSuccess(client.chat.findMessages([letter!.msgID])))[0]!.fileElem!.localUrl).toBe(path)
  const restartedClient = await startLoggedIn(service, sales, memoryDisk(storedFiles))
  expect((await expectSuccess(restartedClient.chat.findMessages([letter!.msgID])))[0]!.fileElem!.localUrl).toBe(path)
  await restartedClient.chat.forgetAccounts()
  expect(storedFiles).toEqual({})

  const slowDisk: Disk = async () => ({
    ...(await memoryDisk(storedFiles)()),
    toFile: (_url, _path, transfer) => new Promise((resolve) => (transfer!.signal!.onabort = () => resolve('cancelled'))),
  })
  const slowClient = await startLoggedIn(service, sales, slowDisk)
  await expectSuccess(slowClient.chat.downloadMessage(letter!.msgID, ElemType.file, 0, false))
  await slowClient.chat.forgetAccounts() // cancels the download instead of waiting for it
})

test('sent files are not downloaded again, and deleting a conversation deletes its files, except those that an unsent message needs', async () => {
  const paths = ['a', 'b', 'c'].map((name) => `/temp/${name}.pdf`)
  const storedFiles: Record<string, Blob> = Object.fromEntries(paths.map((path) => [path, new Blob([path])]))
  const client = await startLoggedIn(service, sales, memoryDisk(storedFiles))
  const send = async (path: string, receiver: string) =>
    (await client.chat.sendMessage(sendOptions((await expectSuccess(client.chat.createFile(path, ''))).id, { receiver }))).data!
  const [sentMessage] = [await send('/temp/a.pdf', lawyer), await send('/temp/b.pdf', 'u1002'), await send('/temp/c.pdf', lawyer)]
  service.block('u1002', sales, true)
  await send('/temp/c.pdf', 'u1002') // the service refuses this message, so its file is kept for another attempt

  const restartedClient = await startLoggedIn(service, sales, memoryDisk(storedFiles))
  expect((await expectSuccess(restartedClient.chat.findMessages([sentMessage.msgID])))[0]!.fileElem).toMatchObject({
    path: '',
    localUrl: '/temp/a.pdf',
  })
  await expectSuccess(restartedClient.chat.deleteConversation(`c2c_${lawyer}`))
  await expect.poll(() => Object.keys(storedFiles)).toEqual(['/temp/b.pdf', '/temp/c.pdf'])
})

test('a received message cannot open, forward or replace a file on this phone by its path', async () => {
  const ownPath = '/temp/结算.pdf'
  const disk = memoryDisk({ [ownPath]: new Blob(['结算']) })
  const [client, lawyerOnService] = [await startLoggedIn(service, sales, disk), service.as(lawyer)]
  const events: unknown[] = []
  client.chat.onMessages({ new: (message) => events.push(message), modified: (message) => events.push(message) })
  client.chat.onConversations({ changed: (list) => events.push(list) })

  const { url } = lawyerOnService.putFile({ uuid: 'f1', name: '合同.pdf', type: '', size: 6, at: 0 }, new TextEncoder().encode('abcdef'))
  const forgedFile = { path: ownPath, UUID: 'f1', url: ownPath, localUrl: ownPath }
  const forgedVideo = { UUID: 'f1', videoPath: ownPath, videoUrl: ownPath, localVideoUrl: ownPath }
  const forgedContents = [
    { elemType: ElemType.file, fileElem: { ...forgedFile, fileName: '合同.pdf', url } },
    { elemType: ElemType.sound, soundElem: forgedFile },
    { elemType: ElemType.image, imageElem: { path: ownPath, imageList: [{ uuid: 'f1', url: ownPath, localUrl: ownPath }] } },
    { elemType: ElemType.video, videoElem: { ...forgedVideo, snapshotPath: ownPath, snapshotUrl: ownPath, localSnapshotUrl: ownPath } },
  ] as Content[]
  const sentMessages = forgedContents.map((content) => service.post({ from: lawyer, userID: sales }, content))
  const msgIDs = sentMessages.map(({ msgID }) => msgID)
  const content = { elemType: ElemType.merged, mergerElem: { title: '聊天记录', abstractList: [] } }
  const mergedMessage = lawyerOnService.deliver({ ...sendOptions('m1'), receiver: sales, content, merged: msgIDs })
  lawyerOnService.modifyMessage(sentMessages[0]!)
  await expect.poll(() => events.length).toBeGreaterThan(forgedContents.length + 1)

  const query = { userID: lawyer, count: 20, direction: 'older' } as const
  const foundMessages = await expectSuccess(client.chat.findMessages(msgIDs))
  const responses = [
    events,
    foundMessages,
    await expectSuccess(client.chat.getHistoryMessageList({ ...query, source: 'cloud' })),
    await expectSuccess(client.chat.getHistoryMessageList({ ...query, source: 'local' })),
    await expectSuccess(client.chat.downloadMergerMessage(mergedMessage.msgID)),
    await expectSuccess(
      client.chat.searchLocalMessages({ conversationID: `c2c_${lawyer}`, keywords: ['合同'], pageIndex: 0, pageSize: 5 }),
    ),
    await expectSuccess(client.chat.getConversationList('0', 20)),
    await expectSuccess(client.chat.modifyMessage(foundMessages[0]!)),
  ]
  for (const response of responses) expect(JSON.stringify(response)).not.toContain(ownPath)

  const { id } = await expectSuccess(client.chat.createForward(msgIDs[0]!))
  const forwarded = await expectSuccess(client.chat.sendMessage(sendOptions(id, { receiver: 'u1002' })))
  expect(await (await fetch(forwarded.fileElem!.url)).text()).toBe('abcdef')
  expect(piecesSentBy(client)).toEqual([])
  expect((await expectSuccess(client.chat.findMessages([msgIDs[0]!])))[0]!.fileElem!.localUrl).toBe('')
})
