import { expect, test, vi } from 'vitest'
import { leavePagesEmpty, openApp, toldTexts } from '../../test/app'
import { navigator } from '../core/pages/navigator'
import { files } from '../platform/files'
import { sharedIn, sharedMedia, sharedTexts } from '../platform/sharedIn'
import { listenToSharedItems } from './sharedItems'

test('a file shared into the app goes to a chat that a logged-in user chooses', async () => {
  vi.spyOn(sharedIn, 'realPath').mockImplementation(async (text) => (text.startsWith('/temp/') ? text : null))
  listenToSharedItems()
  await openApp('/login', { user: null })
  sharedTexts.fire('/temp/合同.docx')
  expect(toldTexts().at(-1)).toBe('请先登陆')

  await openApp('/searchCustomers')
  leavePagesEmpty('/selectChat')
  await files.write('/temp/合同.docx', new Blob(['一']))
  sharedMedia.fire(['/temp/照片.png'])
  sharedTexts.fire('/elsewhere/合同.docx')
  sharedTexts.fire('/temp/合同.docx')
  await expect.poll(() => navigator.topPage?.name).toBe('/selectChat')
  expect(navigator.topPage!.args).toMatchObject({ messageInfo: { fileElem: { fileName: '合同.docx', path: '/temp/合同.docx' } } })
  expect(navigator.openRouteNames).toEqual(['/login', '/searchCustomers', '/selectChat'])
})
