import { observable } from 'mobx'
import { beforeEach, expect, test } from 'vitest'
import { answerInstead, answerLater, refuseOnce, requests, sentTo, startBackEnd, toldTexts } from '../../../test/app'
import { CommonRequest } from '../../core/CommonRequest'
import { files } from '../../platform/files'
import { AliOssUpload } from './AliOssUpload'
import { Attachments } from './Attachments'
import { EvidenceFileObject } from './EvidenceFileObject'
import { OssUpload } from './OssUpload'

const grantPath = '/appapi/upload/ossSing'
const storage = `${location.origin}/stand-in-files`
const path = '/temp/借条.txt'
const picked = () => new EvidenceFileObject({ path, evidenceFileName: '借条.txt', evidenceType: 5 })

beforeEach(async () => {
  await startBackEnd()
  await files.write(path, '今借到人民币三千元')
})

test('a file is stored under its own grant, and the storage learns nothing of the user', async () => {
  const [evidence, contract] = [picked(), picked()]
  await Promise.all([AliOssUpload.uploadFile([evidence]), AliOssUpload.uploadFile([contract], { attachmentType: '28' })])
  expect(sentTo(grantPath)).toContainEqual({ attachmentName: '借条.txt', attachmentType: '15' })
  expect([evidence.isUploaded, evidence.uploadProgress]).toEqual([true, '100%'])
  expect(await (await fetch(`${storage}/${evidence.evidenceContent}`)).text()).toBe('今借到人民币三千元')
  expect(contract.evidenceContent).toContain(`${storage}/attachments/28/`)
  const toStorage = requests.filter((request) => request.path === '/stand-in-files')
  expect(toStorage.map(({ headers }) => headers.get('token'))).toEqual([null, null])
})

test('what fails is told and can be tried again; what is stored or on its way is not sent twice', async () => {
  const [first, second] = [picked(), picked()]
  refuseOnce(grantPath, '今日上传已达上限')
  await AliOssUpload.uploadFile([first])
  expect([first.isUploaded, first.evidenceContent, toldTexts()]).toEqual([false, null, ['今日上传已达上限']])
  expect(sentTo('/stand-in-files')).toEqual([])

  await Promise.all([AliOssUpload.uploadFile([first]), AliOssUpload.uploadFile([first, second])])
  await AliOssUpload.uploadFile([first, second])
  expect([first.isUploaded, second.isUploaded]).toEqual([true, true])
  expect(sentTo(grantPath)).toHaveLength(3)
})

test('a form waits for its files, but for none that was left out', async () => {
  const [wanted, unwanted] = [picked(), picked()]
  const attachments = new Attachments<EvidenceFileObject>(observable([]), AliOssUpload.uploadFile)
  answerInstead({ path: grantPath, delayMs: 300, times: 2 })
  attachments.add(wanted, unwanted)
  attachments.remove(unwanted)
  expect(await attachments.uploadAll()).toBe(true)
  expect([wanted.isUploaded, unwanted.isUploaded, toldTexts()]).toEqual([true, false, []])
  expect(sentTo('/stand-in-files')).toHaveLength(1)
})

test('many files go three at a time, and one that fails or is left out holds up none', async () => {
  const all = Array.from({ length: 8 }, picked)
  const attachments = new Attachments<EvidenceFileObject>(observable([]), AliOssUpload.uploadFile)
  refuseOnce(grantPath, '服务繁忙')
  const answer = answerLater({ path: grantPath, times: 3 })
  attachments.add(...all)
  await expect.poll(() => sentTo(grantPath)).toHaveLength(3)
  attachments.remove(all[0]!)
  attachments.remove(all[7]!)
  answer()
  expect(await attachments.uploadAll()).toBe(false)
  expect(await attachments.uploadAll()).toBe(true)
  expect(attachments.list).toHaveLength(6)
})

test('a signed upload is taken by the storage as what it is', async () => {
  const grant = await CommonRequest.getOssDataHuman(121)
  const [voice, video, picture] = [
    { path, isAudio: true, url: '' },
    { path, isVideo: true, url: '' },
    { path, url: '' },
  ]
  await OssUpload.uploadFilesToOss([voice, video, picture], grant)
  expect([voice.url, video.url, picture.url]).toEqual(
    ['mp3', 'mp4', 'jpg'].map((ending) => expect.stringMatching(new RegExp(`^/stand-in-files/human/121/[\\da-f]{32}\\.${ending}$`))),
  )
  const stored = await fetch(voice.url)
  expect([stored.headers.get('content-type'), await stored.text()]).toEqual(['audio/mp3', '今借到人民币三千元'])
  expect(requests.filter(({ method }) => method === 'PUT').every(({ headers }) => !headers.has('token'))).toBe(true)

  const refused = { path }
  await OssUpload.uploadFilesToOss([refused], { ...grant!, tempSecretKey: 'another' })
  await OssUpload.uploadFilesToOss([refused], null)
  expect(refused).not.toHaveProperty('url')
  expect(toldTexts()).toEqual(['上传失败', '系统发生异常，请重新上传'])
})
