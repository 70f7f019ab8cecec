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
import { stopUpload, uploadRemaining } from './uploadRemaining'

const credentialsPath = '/appapi/upload/ossSing'
const storage = `${location.origin}/stand-in-files`
const path = '/temp/借条.txt'
const createTextFile = () => new Attachment({ path, name: '借条.txt', type: 5 })

beforeEach(async () => {
  await startBackEnd()
  await files.write(path, '今借到人民币三千元')
})

test('each file is uploaded with its own credentials, and the storage gets no login token', async () => {
  const [evidence, contract] = [createTextFile(), createTextFile()]
  await Promise.all([uploadRemaining([evidence], createAttachmentUploader()), uploadRemaining([contract], createAttachmentUploader('28'))])
  expect(sentTo(credentialsPath)).toContainEqual({ attachmentName: '借条.txt', attachmentType: '15' })
  expect([evidence.isStored, evidence.progress]).toEqual([true, '100%'])
  expect(await (await fetch(`${storage}/${evidence.url}`)).text()).toBe('今借到人民币三千元')
  expect(contract.url).toContain(`${storage}/attachments/28/`)
  const storageRequests = requests.filter((request) => request.path === '/stand-in-files')
  expect(storageRequests.map(({ headers }) => headers.get('token'))).toEqual([null, null])
})

test('a failed upload is reported and can be retried, and stored or running ones are not repeated', async () => {
  const [firstFile, secondFile] = [createTextFile(), createTextFile()]
  refuseOnce(credentialsPath, '今日上传已达上限')
  await uploadRemaining([firstFile], createAttachmentUploader())
  expect([firstFile.isStored, firstFile.url, shownToasts()]).toEqual([false, null, ['今日上传已达上限']])
  expect(sentTo('/stand-in-files')).toEqual([])

  await Promise.all([
    uploadRemaining([firstFile], createAttachmentUploader()),
    uploadRemaining([firstFile, secondFile], createAttachmentUploader()),
  ])
  await uploadRemaining([firstFile, secondFile], createAttachmentUploader())
  expect([firstFile.isStored, secondFile.isStored]).toEqual([true, true])
  expect(sentTo(credentialsPath)).toHaveLength(3)
})

test('a form waits for its files, but not for removed ones', async () => {
  const [keptFile, removedFile] = [createTextFile(), createTextFile()]
  const attachments = new Attachments(createAttachmentUploader())
  answerInstead({ path: credentialsPath, delayMs: 300, times: 2 })
  attachments.add(keptFile, removedFile)
  attachments.remove(removedFile)
  expect(await attachments.uploadAll()).toBe(true)
  expect([keptFile.isStored, removedFile.isStored, shownToasts()]).toEqual([true, false, []])
  expect(sentTo('/stand-in-files')).toHaveLength(1)
})

test('at most three files are uploaded at a time, and failed or removed ones do not block the others', async () => {
  const attachedFiles = Array.from({ length: 8 }, createTextFile)
  const attachments = new Attachments(createAttachmentUploader())
  refuseOnce(credentialsPath, '服务繁忙')
  const respond = answerLater({ path: credentialsPath, times: 3 })
  attachments.add(...attachedFiles)
  await expect.poll(() => sentTo(credentialsPath)).toHaveLength(3)
  attachments.remove(attachedFiles[0]!)
  attachments.remove(attachedFiles[7]!)
  void respond()
  expect(await attachments.uploadAll()).toBe(false)
  expect(await attachments.uploadAll()).toBe(true)
  expect(attachments.list).toHaveLength(6)
})

test('stopped uploads can be restarted at once, and the end of the stopped requests does not affect the new ones', async () => {
  const attachedFiles = Array.from({ length: 4 }, createTextFile) // the last file waits until another upload has ended
  const upload = () => uploadRemaining(attachedFiles, createAttachmentUploader())
  answerLater({ path: credentialsPath })
  const stoppedUploads = upload()
  await expect.poll(() => sentTo(credentialsPath)).toHaveLength(3)
  attachedFiles.forEach(stopUpload)
  const respond = answerLater({ path: credentialsPath })
  const newUploads = upload()
  await stoppedUploads
  expect(attachedFiles.map(({ isStored }) => isStored)).toEqual([null, null, null, null])
  void respond()
  await newUploads
  expect(attachedFiles.every(({ isStored }) => isStored)).toBe(true)
  expect(shownToasts()).toEqual([])
})

test('a signature is valid even if the clock of the phone is wrong', () => {
  onTestFinished(() => serverClock.set(Date.now() / 1000))
  serverClock.set(1_800_000_000)
  expect(signRequest(OssEntity.create({}), {}, 'a.mp3')).toContain('q-sign-time=1800000000;1800001200&')
})

test('files that are missing on the phone do not block the others', async () => {
  const existingFile = createTextFile()
  void uploadRemaining(
    [...[1, 2, 3].map((number) => new Attachment({ path: `/temp/没有${number}.txt` })), existingFile],
    createAttachmentUploader(),
  )
  await expect.poll(() => existingFile.isStored).toBe(true)
})

test('a studio upload has the right file type, reports its progress, and can be retried', async () => {
  const createFileOfType = (type: number) => new Attachment({ path, type })
  const [voice, video, picture] = [createFileOfType(fileTypes.voice), createFileOfType(fileTypes.video), createFileOfType(fileTypes.image)]
  await uploadRemaining([voice, video, picture], createStudioUploader(121))
  expect([voice.url, video.url, picture.url]).toEqual(
    ['mp3', 'mp4', 'jpg'].map((ending) => expect.stringMatching(new RegExp(`^/stand-in-files/human/121/[\\da-f]{32}\\.${ending}$`))),
  )
  const response = await fetch(voice.url!)
  expect([response.headers.get('content-type'), await response.text(), voice.progress]).toEqual(['audio/mp3', '今借到人民币三千元', '100%'])
  expect(requests.filter(({ method }) => method === 'PUT').every(({ headers }) => !headers.has('token'))).toBe(true)

  const file = createFileOfType(fileTypes.image)
  const credentials = { domainPath: `${storage}/human/121/`, tempSecretKey: 'another' }
  answerInstead({ path: '/appapi/humanCommon/ossAuthorization', body: envelope(credentials), times: 1 })
  answerInstead({ path: '/appapi/humanCommon/ossAuthorization', body: envelope(null), times: 1 })
  await uploadRemaining([file], createStudioUploader(121))
  await uploadRemaining([file], createStudioUploader(121))
  expect([file.url, file.isStored, shownToasts()]).toEqual([null, false, ['系统发生异常，请重新上传', '上传失败']])
  await uploadRemaining([file], createStudioUploader(121))
  expect(file.isStored).toBe(true)
})
