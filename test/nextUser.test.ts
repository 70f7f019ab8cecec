import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { returnToLogin } from '../app/core/account/returnToLogin'
import { StorageManager } from '../app/core/account/StorageManager'
import { navigator } from '../app/core/pages/navigator'
import { showSnackbar } from '../app/core/pages/showSnackbar'
import { EvidenceDraft } from '../app/features/chat/evidence/EvidenceDraft'
import { AudioPlayerUtil } from '../app/features/chat/records/AudioPlayerUtil'
import { files } from '../app/platform/files'
import { permissions } from '../app/platform/permissions'
import { reader } from '../app/platform/reader'
import { openSheet } from '../app/platform/screens/openSheet'
import { wechat } from '../app/platform/wechat'
import { UserLoginEntity } from '../app/records/user'
import { DownOpenShareTools } from '../app/services/files/DownOpenShareTools'
import { WechatTools } from '../app/services/WechatTools'
import { VersionUpdate } from '../app/shell/update/VersionUpdate'
import { showAddressSelector } from '../app/ui/address/showAddressSelector'
import { answerLater, exampleFile, openApp, requests, shownToasts } from './app'

const logInAnotherUser = () => StorageManager.setUserDetails(UserLoginEntity.create({ userId: 'another', token: 'of another' }))
const privateFile = `${location.origin}/stand-in-files/private/examples/a.pdf`

beforeEach(async () => {
  await openApp('/searchCustomers', { hasAgreed: true })
  vi.spyOn(permissions, 'request').mockResolvedValue('granted')
})

function saveEvidence() {
  const draft = new EvidenceDraft('g2001', [])
  draft.setCategoryName('付款证据')
  return draft.save()
}

test.each([
  ['a request for regions', '/publicApi/selectData/areaTree', showAddressSelector],
  ['a version check', '/publicApi/sys/checkVersion', () => new VersionUpdate().check({ showToast: true })],
  ['an upload of evidence', '/appapi/evidence/base/addEvidence', saveEvidence],
  ['a download', '/appapi/common/getDownloadUrl', () => DownOpenShareTools.downloadOpenShareFile(privateFile)],
])('the next user does not see the failure of %s', async (_what, path, begin) => {
  const respond = answerLater({ path, body: '{"code":500}' })
  void begin()
  await expect.poll(() => requests.map((request) => request.path)).toContain(path)
  returnToLogin()
  await logInAnotherUser()
  await respond()
  expect(shownToasts()).toEqual([])
})

test('a file that was still loading for sharing is not shared after a change of user', async () => {
  const share = vi.fn()
  vi.stubGlobal(
    'navigator',
    Object.assign(Object.create(navigator, { userActivation: { value: { isActive: true } } }), { share, canShare: () => true }),
  )
  onTestFinished(() => void vi.unstubAllGlobals())
  const url = exampleFile('法律服务合同.txt')
  const respond = answerLater({ path: decodeURI(new URL(url).pathname) })
  const shareEnded = Promise.withResolvers<void>()
  onTestFinished(wechat.onResponse(() => shareEnded.resolve()))
  void WechatTools.wechatShareFile(url, { title: '合同' })
  await expect.poll(() => requests.map((request) => decodeURI(request.path))).toContain(decodeURI(new URL(url).pathname))
  returnToLogin()
  await logInAnotherUser()
  await respond()
  await shareEnded.promise
  expect(share).not.toHaveBeenCalled()
})

test('logging out closes documents and sheets, stops the audio and removes the snackbar', async () => {
  await files.write('/temp/合同.txt', '只给林建国看')
  await reader.open('/temp/合同.txt')
  await expect.element(page.getByText('只给林建国看')).toBeVisible()
  await AudioPlayerUtil.play(exampleFile('服务介绍.mp3'))
  showSnackbar(() => '下载成功', 60_000)
  const { closed } = openSheet('选择图片')
  returnToLogin()
  expect(await closed).toBe('')
  await expect.element(page.getByText('只给林建国看')).not.toBeInTheDocument()
  expect(AudioPlayerUtil.currentUrl).toBeNull()
  expect(navigator.snackbar).toBeNull()
})
