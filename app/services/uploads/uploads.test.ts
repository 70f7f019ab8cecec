import { beforeEach, expect, onTestFinished, test } from 'vitest'
import { answerInstead, answerLater, envelope, refuseOnce, requests, sentTo, shownToasts, startBackEnd } from '../../../test/app'
import { files } from '../../platform/files'
import { serverClock } from '../../platform/serverClock'
import { OssEntity } from '../../records/files'
import { Attachment, fileTypes } from './Attachment'
import { Attachments } from './Attachments'
import { createAttachmentUploader } from './createAttachmentUploader'
import { createStudioUploader } from './createStudioUploader'
import { signRequest } from './signRequest'
import { uploadMissing } from './uploadMissing'

const grantPath = '/appapi/upload/ossSing'
const storage = `${location.origin}/stand-in-files`
const path = '/temp/借条.txt'
const picked = () => new Attachment({ path, name: '借条.txt', type: 5 })

beforeEach(async () => {
  await startBackEnd()
  await files.write(path, '今借到人民币三千元')
})

test('each file is uploaded with its own credentials, and the storage gets no login token', async () => {
  const [evidence, contract] = [picked(), picked()]
  await Promise.all([uploadMissing([evidence], createAttachmentUploader()), uploadMissing([contract], createAttachmentUploader('28'))])
  expect(sentTo(grantPath)).toContainEqual({ attachmentName: '借条.txt', attachmentType: '15' })
  expect([evidence.isStored, evidence.progress]).toEqual([true, '100%'])
  expect(await (await fetch(`${storage}/${evidence.url}`)).text()).toBe('今借到人民币三千元')
  expect(contract.url).toContain(`${storage}/attachments/28/`)
  const toStorage = requests.filter((request) => request.path === '/stand-in-files')
  expect(toStorage.map(({ headers }) => headers.get('token'))).toEqual([null, null])
})

test('a failed upload is reported and can be retried, and stored or running ones are not repeated', async () => {
  const [first, second] = [picked(), picked()]
  refuseOnce(grantPath, '今日上传已达上限')
  await uploadMissing([first], createAttachmentUploader())
  expect([first.isStored, first.url, shownToasts()]).toEqual([false, null, ['今日上传已达上限']])
  expect(sentTo('/stand-in-files')).toEqual([])

  await Promise.all([uploadMissing([first], createAttachmentUploader()), uploadMissing([first, second], createAttachmentUploader())])
  await uploadMissing([first, second], createAttachmentUploader())
  expect([first.isStored, second.isStored]).toEqual([true, true])
  expect(sentTo(grantPath)).toHaveLength(3)
})

test('a form waits for its files, but not for removed ones', async () => {
  const [wanted, unwanted] = [picked(), picked()]
  const attachments = new Attachments(createAttachmentUploader())
  answerInstead({ path: grantPath, delayMs: 300, times: 2 })
  attachments.add(wanted, unwanted)
  attachments.remove(unwanted)
  expect(await attachments.uploadAll()).toBe(true)
  expect([wanted.isStored, unwanted.isStored, shownToasts()]).toEqual([true, false, []])
  expect(sentTo('/stand-in-files')).toHaveLength(1)
})

test('at most three files are uploaded at a time, and failed or removed ones do not block the others', async () => {
  const all = Array.from({ length: 8 }, picked)
  const attachments = new Attachments(createAttachmentUploader())
  refuseOnce(grantPath, '服务繁忙')
  const answer = answerLater({ path: grantPath, times: 3 })
  attachments.add(...all)
  await expect.poll(() => sentTo(grantPath)).toHaveLength(3)
  attachments.remove(all[0]!)
  attachments.remove(all[7]!)
  void answer()
  expect(await attachments.uploadAll()).toBe(false)
  expect(await attachments.uploadAll()).toBe(true)
  expect(attachments.list).toHaveLength(6)
})

test('a signature is valid even if the clock of the phone is wrong', () => {
  onTestFinished(() => serverClock.set(Date.now() / 1000))
  serverClock.set(1_800_000_000)
  expect(signRequest(OssEntity.create({}), {}, 'a.mp3')).toContain('q-sign-time=1800000000;1800001200&')
})

test('files that are missing on the phone do not block the others', async () => {
  const there = picked()
  void uploadMissing([...[1, 2, 3].map((number) => new Attachment({ path: `/temp/没有${number}.txt` })), there], createAttachmentUploader())
  await expect.poll(() => there.isStored).toBe(true)
})

test('a studio upload has the right file type, reports its progress, and can be retried', async () => {
  const made = (type: number) => new Attachment({ path, type })
  const [voice, video, picture] = [made(fileTypes.voice), made(fileTypes.video), made(fileTypes.image)]
  await uploadMissing([voice, video, picture], createStudioUploader(121))
  expect([voice.url, video.url, picture.url]).toEqual(
    ['mp3', 'mp4', 'jpg'].map((ending) => expect.stringMatching(new RegExp(`^/stand-in-files/human/121/[\\da-f]{32}\\.${ending}$`))),
  )
  const stored = await fetch(voice.url!)
  expect([stored.headers.get('content-type'), await stored.text(), voice.progress]).toEqual(['audio/mp3', '今借到人民币三千元', '100%'])
  expect(requests.filter(({ method }) => method === 'PUT').every(({ headers }) => !headers.has('token'))).toBe(true)

  const file = made(fileTypes.image)
  const grant = { domainPath: `${storage}/human/121/`, tempSecretKey: 'another' }
  answerInstead({ path: '/appapi/humanCommon/ossAuthorization', body: envelope(grant), times: 1 })
  answerInstead({ path: '/appapi/humanCommon/ossAuthorization', body: envelope(null), times: 1 })
  await uploadMissing([file], createStudioUploader(121))
  await uploadMissing([file], createStudioUploader(121))
  expect([file.url, file.isStored, shownToasts()]).toEqual([null, false, ['系统发生异常，请重新上传', '上传失败']])
  await uploadMissing([file], createStudioUploader(121))
  expect(file.isStored).toBe(true)
})
