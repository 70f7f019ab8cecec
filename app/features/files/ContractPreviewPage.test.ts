import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, exampleFile, openApp, requests } from '../../../test/app'
import { button } from '../../../test/button'
import { navigator, pushNamed } from '../../core/pages/navigator'
import { files } from '../../platform/files'
import { reader } from '../../platform/reader'

const downloadsButton = button('我的下载')

test('downloads the contract and opens it', async () => {
  const openDocument = vi.spyOn(reader, 'open').mockResolvedValue()
  const showFolder = vi.spyOn(files, 'showFolder').mockResolvedValue()
  const url = `${exampleFile('法律服务合同.txt')}?from=docx`
  await openApp('/searchCustomers')
  answerInstead({ path: '/appapi/contract/download', body: envelope(url) })
  void pushNamed('/contractPreview', { args: { contractId: 88 } })
  await expect.element(page.getByRole('heading', { name: '预览文件' })).toBeVisible()
  await expect.poll(() => requests[0]).toMatchObject({ path: '/appapi/contract/download', query: { id: '88' } })
  // Until the file is downloaded, a tap opens the download folder instead. So the test taps until the file opens.
  do {
    showFolder.mockClear()
    await downloadsButton.click()
    await expect.poll(() => showFolder.mock.calls.length + openDocument.mock.calls.length).toBe(1)
  } while (!openDocument.mock.lastCall)
  expect(openDocument.mock.lastCall).toEqual([expect.stringMatching(/^\/temp\/\d{13}\.txt$/), '合同.txt'])
})

test('returns to the list of downloads if the page was opened from there', async () => {
  await openApp('/searchCustomers')
  void pushNamed('/contractPreview', { args: { contractId: 88, needPop: true } })
  await downloadsButton.click()
  expect(navigator.openRouteNames).toEqual(['/searchCustomers'])
})
