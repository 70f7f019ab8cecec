import { expect, test } from 'vitest'
import { openApp, shownToasts, stubPages } from '../../test/app'
import { navigator } from '../core/pages/navigator'
import { files } from '../platform/files'
import { sharedFiles } from '../platform/sharedIn'
import { listenToSharedItems } from './sharedItems'

test('lets a logged-in user choose a chat for files that are shared into the app', async () => {
  listenToSharedItems()
  await openApp('/login', { user: null })
  sharedFiles.fire(['/temp/合同.docx'])
  expect(shownToasts().at(-1)).toBe('请先登录')

  await openApp('/searchCustomers')
  stubPages('/selectChat')
  const paths = ['/temp/合同.docx', '/temp/附件.pdf']
  for (const path of paths) await files.write(path, '一')
  sharedFiles.fire([...paths, '/temp/没有.txt'])
  await expect.poll(() => navigator.topPage?.name).toBe('/selectChat')
  expect(navigator.topPage!.args).toMatchObject(paths.map((path) => ({ messageInfo: { fileElem: { path } } })))
  expect(shownToasts().at(-1)).toBe('文件不存在')
})
