/*
 * Runs big file uploads through the opened app against simulated servers, from the `SendBigFile`
 * event to the message in the group. The tests break the connection, expire credentials, lose
 * responses or end the login, and then check which slices and posts were sent, what the user saw
 * and whether the phone's copy is gone. Most of them use the app's own `bigFileUploads`; those
 * about restarts and older builds store data first and then create a second `UploadQueue`, which
 * reads it.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, openApp, openPage, refuseOnce, requests, sentTo, shownToasts } from '../../../../test/app'
import { bottomTab, button } from '../../../../test/button'
import { groupChat, openChatPage, singleChat } from '../../../../test/chat'
import { accountStore } from '../../../core/account/accountStore'
import { returnToLogin } from '../../../core/account/returnToLogin'
import { StorageManager } from '../../../core/account/StorageManager'
import { SendBigFile } from '../../../core/events'
import { pop, pushNamed } from '../../../core/pages/navigator'
import { chat } from '../../../platform/chat'
import { files } from '../../../platform/files'
import { HttpError, type HttpRequest, http } from '../../../platform/http'
import { bigFileUploads, UploadQueue } from './bigFileUploads'

const createArguments = (groupId: string) => ({ selectedConversation: groupChat(groupId) })
/**
 * `BigFileUpload` requests this path before an attempt to find out whether the phone is online, as
 * long as the file is not yet stored.
 */
const probePath = '/publicApi/home/temp'
const signPath = '/appapi/upload/stsToken'
const postPath = '/appapi/groupMsg/send'
const startedToast = '大文件正在上传发送中，请勿关掉QuilloryAPP'
const postedToast = '大文件发送成功，请到群内查看'
/**
 * A file of `3 * sliceSize` is sent as slices 1, 2 and 3, and one of 1000 bytes as slice 1 alone.
 */
const sliceSize = 2 * 1024 ** 2
const uploads = page.getByRole('list', { name: '正在发送的大文件' })

async function openGroup(...names: string[]) {
  const { world, self } = await openChatPage('/chat', () => createArguments('g3001'))
  await expect.element(page.getByRole('textbox')).toBeVisible()
  for (const name of names) await files.write(`/temp/${name}`, new Uint8Array(1000))
  // Returns the sizes of the posted files, so that one comparison shows both how often a file was
  // posted and that it is complete.
  const listPosted = (name: string) =>
    world.chat.search(self, name).flatMap(({ messages }) => messages.map(({ fileElem }) => fileElem!.fileSize))
  return { world, self, listPosted }
}

const sendFile = (name: string) => SendBigFile.fire({ filePath: `/temp/${name}`, groupID: 'g3001' })

/** The numbers of the slices that the storage has received. */
const sentSlices = () => requests.flatMap(({ query }) => query.partNumber ?? [])

/** Makes the matching requests fail as if the phone were offline. */
function failRequests(isFailing: (request: HttpRequest) => boolean) {
  // Taken before the spy replaces it; otherwise the mock would call itself.
  const { send } = http
  return vi.spyOn(http, 'send').mockImplementation((request) => {
    // Thrown synchronously, not as a rejected promise, so the spy records a result of type
    // `throw`, which some tests wait for. The request never reaches the original `send`, so a
    // failed slice is missing from `sentSlices()`.
    if (isFailing(request)) throw new HttpError('connectionError')
    return send(request)
  })
}
/**
 * The `&` keeps slice 1 from also matching slice 10.
 */
const isSlice = (number: number, { url }: HttpRequest) => url.includes(`partNumber=${number}&`)

test('big files are uploaded once each, one after the other, to the group they were chosen in', async () => {
  await openGroup('一.mp4', '二.zip')
  // Another group's chat is open when the files are sent, so the uploads must take their group
  // from the event, not from the visible page.
  void pushNamed('/chat', { args: createArguments('g2003'), preventDuplicates: false })
  await expect.poll(() => page.getByRole('textbox').elements()).toHaveLength(1)
  for (const name of ['一.mp4', '二.zip']) sendFile(name)
  await expect.poll(() => sentTo(postPath)).toHaveLength(2)
  expect(sentTo(postPath)).toMatchObject([
    { groupId: 'g3001', fileName: '一.mp4' },
    { groupId: 'g3001', fileName: '二.zip' },
  ])
})

test('an upload continues by itself after a break, and then deletes its copy of the file', async () => {
  const { listPosted } = await openGroup()
  await files.write('/temp/录像.mp4', new Uint8Array(3 * sliceSize))
  const { promise: isBackOnline, resolve: goOnline } = Promise.withResolvers<void>()
  const requestsInTunnel = failRequests((request) => {
    // The probe's answer is held back from the moment slice 2 fails. The next attempt therefore
    // stays in `waitUntilOnline`, which reports the break after a second, with one of three slices
    // sent: 33%.
    if (isSlice(2, request)) answerInstead({ path: probePath, until: isBackOnline })
    return isSlice(2, request)
  })
  sendFile('录像.mp4')
  await expect.element(uploads.getByText('等待网络 33%')).toBeVisible()
  // Requests must work again before the probe is answered, or slice 2 would fail once more.
  requestsInTunnel.mockRestore()
  goOnline()
  await expect.poll(() => listPosted('录像.mp4')).toEqual([3 * sliceSize])
  expect(sentSlices()).toEqual(['1', '2', '3'])
  // The break itself causes no toast, and the kept credentials cause no second `startedToast`.
  await expect.poll(shownToasts).toEqual([startedToast, postedToast])
  await expect.element(uploads).not.toBeInTheDocument()
  await expect.poll(() => files.exists('/temp/录像.mp4')).toBe(false)
})

test('if an upload keeps failing, the next one starts, and a retry sends only the missing slice', async () => {
  const { listPosted } = await openGroup('二.zip')
  await files.write('/temp/一.mp4', new Uint8Array(2 * sliceSize))
  // The waits between the five attempts double from 1 to 8 seconds, 15 seconds in total, so the
  // test moves the clock forward itself.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
  // Affects only the first file, because the second consists of a single slice.
  const failures = failRequests((request) => isSlice(2, request))
  for (const name of ['一.mp4', '二.zip']) sendFile(name)
  await expect
    .poll(async () => {
      await vi.advanceTimersByTimeAsync(1000)
      return shownToasts()
    })
    .toContain('发送失败')
  await expect.element(uploads.getByText('发送失败')).toBeVisible()
  await expect.poll(() => listPosted('二.zip')).toHaveLength(1)
  failures.mockRestore()
  await uploads.getByRole('button', { name: '重试' }).click()
  await expect.poll(() => listPosted('一.mp4')).toHaveLength(1)
  // Slice 1 of the first file, slice 1 of the second, and then slice 2 of the first after the
  // retry.
  expect(sentSlices()).toEqual(['1', '1', '2'])
})

test.each([
  ['continue the upload if their storage key is the same', true, ['1', '2']],
  ['restart the upload if their storage key is different', false, ['1', '1', '2']],
])('new credentials replace expired ones, and %s', async (_, isSameKey, slices) => {
  const { listPosted } = await openGroup()
  await files.write('/temp/录音.zip', new Uint8Array(2 * sliceSize))
  const { send } = http
  let isExpired = false
  vi.spyOn(http, 'send').mockImplementation(async (request) => {
    // Only the first request for slice 2 is refused, so the attempt with the new credentials can
    // succeed.
    if (isSlice(2, request) && !isExpired) {
      isExpired = true
      const [sign] = bigFileUploads.list.map(({ saved }) => saved.sign)
      // Returns the credentials already in use, and so the same `dir`, which lets `requestSign`
      // keep the progress. With a different `dir` it resets the progress, and slice 1 is sent
      // again.
      if (isSameKey) answerInstead({ path: signPath, body: JSON.stringify({ code: 200, data: sign }), times: 1 })
      throw new HttpError('badResponse', { status: 403, text: '' })
    }
    return send(request)
  })
  sendFile('录音.zip')
  await expect.poll(() => listPosted('录音.zip')).toEqual([2 * sliceSize])
  expect(sentSlices()).toEqual(slices)
  expect(sentTo(signPath)).toHaveLength(2)
})

test('a big file is sent even if the user is logged out of the chat service', async () => {
  const { listPosted } = await openGroup('录音.zip')
  // Until the file is stored, the upload asks only the back end whether it is online, so a missing
  // chat login must not hold it up.
  await chat.logout()
  sendFile('录音.zip')
  await expect.poll(() => listPosted('录音.zip')).toHaveLength(1)
})

test('a file is posted once, even if the response is lost while a shared account is logged in to the chat', async () => {
  const { world, self, listPosted } = await openGroup('录音.zip')
  const logIn = (userID: string) => chat.login(userID, world.chat.signatureFor(userID))
  await logIn('seat1')
  // The file gets posted, but the upload doesn't learn of it and has to search the group before it
  // may post again.
  answerInstead({ path: postPath, isLost: true, times: 1 })
  sendFile('录音.zip')
  // All slices are stored, yet the search has to wait: `isOnline` stays false while the chat's
  // user is `seat1` instead of the user's own account.
  await expect.element(uploads.getByText('等待网络 100%')).toBeVisible()
  await logIn(self)
  await expect.poll(shownToasts).toEqual([startedToast, postedToast])
  expect(listPosted('录音.zip')).toHaveLength(1)
  expect(sentTo(postPath)).toHaveLength(1)
})

test('an upload disappears once its message arrives in the group, even if the back end has refused the file', async () => {
  const { world, self } = await openGroup('证据.zip')
  refuseOnce(postPath, '群聊繁忙')
  sendFile('证据.zip')
  await expect.element(uploads.getByText('发送失败')).toBeVisible()
  // Name and size must equal those of the upload, since `isPostedAs` compares both.
  const fileElem = { fileName: '证据.zip', fileSize: 1000, UUID: 'x', url: '', path: '', localUrl: '' }
  world.chat.post({ from: self, groupID: 'g3001' }, { elemType: 6, fileElem })
  await expect.element(uploads).not.toBeInTheDocument()
})

test('the user can cancel an upload', async () => {
  await openGroup('一.mp4')
  // Without an answer to the probe, the upload stays unfinished while the test clicks through the
  // dialog.
  answerLater({ path: probePath })
  sendFile('一.mp4')
  await uploads.getByRole('button', { name: '不发送一.mp4' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect.element(uploads).not.toBeInTheDocument()
  await expect.poll(() => files.exists('/temp/一.mp4')).toBe(false)
})

test('uploads stop silently when the login ends, and continue after the next login of the same user', async () => {
  await openGroup('一.mp4', '二.zip')
  // Read before the login ends, so that the same user can be logged in again below.
  const user = StorageManager.userLoginEntity
  const failures = failRequests(({ url }) => url.includes('Signature'))
  for (const name of ['一.mp4', '二.zip']) sendFile(name)
  await expect.poll(() => failures.mock.results.some(({ type }) => type === 'throw')).toBe(true)
  returnToLogin()
  failures.mockRestore()
  // The interrupted upload is `waiting` again, not `failed`; only then does the queue pick it up
  // after the login.
  await expect.poll(() => bigFileUploads.list.map(({ state }) => state)).toEqual(['waiting', 'waiting'])
  expect(shownToasts()).toEqual([startedToast])

  await StorageManager.setUserDetails(user)
  await expect.poll(() => sentTo(postPath)).toHaveLength(2)
})

test('signing out with an unsent big file asks for confirmation', async () => {
  await openApp('/')
  await files.write('/temp/一.mp4', new Uint8Array(1000))
  // Keeps the upload in the list, whose length the warning reports.
  answerLater({ path: probePath })
  sendFile('一.mp4')
  await bottomTab('我的').click()
  await button('退出登录').click()
  await expect.element(page.getByText('还有1个大文件尚未发送')).toBeVisible()
})

test('after a restart of the app, an upload continues with the missing slice', async () => {
  const { listPosted } = await openGroup()
  await files.write('/temp/证据.zip', new Uint8Array(2 * sliceSize))
  const failures = failRequests((request) => isSlice(2, request))
  sendFile('证据.zip')
  await expect.poll(() => failures.mock.results.some(({ type }) => type === 'throw')).toBe(true)
  failures.mockRestore()
  // Ends the upload and restores its stored data, like a restart.
  const storedUploads = accountStore.get('chat big files')!
  // Calls the upload's own `cancel`, since the queue's would also delete the file that the new
  // queue still needs.
  bigFileUploads.list[0]!.cancel()
  bigFileUploads.list = []
  // Emptying the list has removed the stored entry, so it is written back afterwards.
  await accountStore.set('chat big files', storedUploads)

  // Reads the stored uploads on creation and starts sending, as the user is logged in.
  new UploadQueue()
  await expect.poll(() => listPosted('证据.zip')).toEqual([2 * sliceSize])
  expect(sentSlices()).toEqual(['1', '2'])
})

test.each([
  ['is posted', false],
  ['is not posted again if it has arrived in the group', true],
])('a file that an older build was uploading %s', async (_, hasArrived) => {
  const { world, self, listPosted } = await openGroup('证据.zip')
  // Has only the three fields of older builds. Without `progress`, the upload counts as stored and
  // searches the group first. `chosenAt` is set before the message is posted, because older
  // messages don't match.
  await accountStore.set('chat big files', JSON.stringify([{ path: '/temp/证据.zip', groupID: 'g3001', chosenAt: Date.now() }]))
  const fileElem = { fileName: '证据.zip', fileSize: 1000, UUID: 'x', url: '', path: '', localUrl: '' }
  if (hasArrived) world.chat.post({ from: self, groupID: 'g3001' }, { elemType: 6, fileElem })
  const reopenedQueue = new UploadQueue()
  await expect.poll(() => reopenedQueue.list).toEqual([])
  expect(listPosted('证据.zip')).toHaveLength(1)
})

test('an upload gives up if the storage never accepts the file', async () => {
  await openGroup('一.mp4')
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
  const { send } = http
  vi.spyOn(http, 'send').mockImplementation((request) => {
    if (request.headers?.['x-oss-complete-all']) throw new HttpError('badResponse', { status: 403, text: '' })
    return send(request)
  })
  sendFile('一.mp4')
  await expect
    .poll(async () => {
      await vi.advanceTimersByTimeAsync(1000)
      return shownToasts()
    })
    .toContain('发送失败')
  // A refusal leads to new credentials and a fresh start, which lowers the limit of five failures
  // by one. After the second attempt there are 2 failures with a limit of 4, after the third 3
  // with a limit of 3, so slice 1 is sent three times.
  expect(sentSlices()).toEqual(['1', '1', '1'])
})

test('a big file to a person shows its upload progress, even after the chat was left during a break', async () => {
  const selectedConversation = singleChat('c5003')
  await openChatPage('/chat', () => ({ selectedConversation }))
  // Just above the 100 MiB limit of `isBigFile`.
  await files.write('/temp/录像.zip', new Uint8Array(101 * 1024 ** 2))
  const { arrayBuffer } = Blob.prototype
  let readPieces = 0
  // A `function`, not an arrow, because the original needs the blob as `this`.
  vi.spyOn(Blob.prototype, 'arrayBuffer').mockImplementation(function (this: Blob) {
    return ++readPieces > 20 ? new Promise(() => {}) : arrayBuffer.call(this) // the upload stops after 4 %
  })
  const { id } = (await chat.createFile('/temp/录像.zip', '录像.zip')).data!
  // Not awaited, because the upload is made to stop midway.
  void chat.sendMessage({ id, receiver: 'c5003', groupID: '', priority: 'normal', onlineUserOnly: false, needReadReceipt: false })
  await expect.element(page.getByText('上传中 4%')).toBeVisible()
  // Leaving the chat discards the row, so the percentage must be kept outside it.
  pop()
  await openPage('/chat', { selectedConversation })
  await expect.element(page.getByText('上传中 4%')).toBeVisible()
})
