import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, exampleFile, openApp, queriesTo, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator, pop } from '../../../core/pages/navigator'
import { files } from '../../../platform/files'
import { wechat } from '../../../platform/wechat'
import { DownOpenShareTools } from '../../../services/files/DownOpenShareTools'
import { ResourceLibBatchDownLoad } from '../../../services/files/ResourceLibBatchDownLoad'

const folder = '/sdcard/download/QuilloryXiaoShou/资源库'
const listPath = '/appapi/resourceLibrary/list'
const breadcrumbText = () => [...document.querySelectorAll('[aria-label="路径"]')].at(-1)?.textContent
const openFolder = async (name: string) => {
  await page.getByRole('button', { name: `文件夹${name}` }).click()
  await expect.poll(breadcrumbText).toContain(name)
}

test('each folder opens a page of its own, and disappears from the breadcrumbs when that page closes', async () => {
  await openApp('/resourceLib')
  await expect.element(page.getByText('使用说明.txt')).toBeVisible()
  expect(queriesTo(listPath)).toEqual([{ parentId: '', pageSize: '10', pageNum: '1' }])
  for (const name of ['销售培训', '新人训练营', '第一周', '第一天']) await openFolder(name)
  expect(breadcrumbText()).toBe('销售培训新人训练营第一周第一天')

  navigator.back()
  await expect.poll(breadcrumbText).toBe('销售培训新人训练营第一周')
  pop()
  await button('销售培训').click()
  await expect.element(page.getByText('客户拜访实战录像.mp4')).toBeVisible()
  expect(breadcrumbText()).toBe('销售培训')
  expect(navigator.openRouteNames).toEqual(['/resourceLib', '/resourceLib'])

  await button('搜索').click()
  await page.getByPlaceholder('搜索').fill('训练营')
  refuseOnce(listPath, '服务繁忙')
  await button('搜索').last().click()
  await button(/点击重试/).click()
  await expect.element(page.getByText('以下是')).toHaveTextContent('以下是 “训练营” 在所有资源库中搜索的结果，共 1 条')
  await page.getByRole('button', { name: '文件夹新人训练营' }).click()
  await expect.element(page.getByText('第二周')).toBeVisible()
  expect(navigator.openRouteNames.at(-1)).toBe('/resourceLib')
  await page.getByRole('button', { name: '文件夹第二周' }).click()
  await expect.element(page.getByText('异议处理.mp4')).toBeVisible()
  expect(document.querySelectorAll('[aria-label="路径"]')).toHaveLength(1) // only the page below the search has breadcrumbs
})

test('a file opens in the viewer for its type, and is shared under its name', async () => {
  const openDocument = vi.spyOn(DownOpenShareTools, 'downloadOpenShareFile').mockResolvedValue()
  const share = vi.spyOn(wechat, 'share').mockResolvedValue()
  const url = exampleFile('平台介绍.mp4')
  const rows = ['海报.PNG', '培训.MP4', '说明.jpg'].map((resourceName, index) => ({ id: index, resourceName, resourceType: 2, osId: 7001 }))
  const viewOnlyFile = { id: 9, resourceName: '制度.png', resourceType: 2, type: 2, osId: 7001 }
  await openApp('/resourceLib', {
    before: () => {
      answerInstead({ path: listPath, body: envelope({ rows: [...rows, viewOnlyFile], total: 4 }) })
      answerInstead({ path: '/appapi/resourceLibrary/getStorageUrl/', body: envelope(url) })
    },
  })
  for (const [name, canSave] of Object.entries({ '海报.PNG': true, '培训.MP4': true, '制度.png': false })) {
    await button(name).click()
    await expect.element(page.getByRole('dialog', { name: '预览' })).toBeVisible()
    expect(button('更多').elements()).toHaveLength(canSave ? 1 : 0)
    pop()
  }
  await button('说明.jpg').click()
  await expect.poll(() => openDocument).toHaveBeenCalledExactlyOnceWith(url, expect.objectContaining({ operationType: 'open' }))

  expect(button(/^(下载|分享)制度/).elements()).toEqual([])
  await button('分享说明.jpg').click()
  await expect.poll(() => share).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ kind: 'file', title: '说明.jpg' }))
  const { isWanted } = share.mock.lastCall![0]
  expect(isWanted!()).toBe(true)
  await button('搜索').click() // leaves the page before the file is downloaded
  expect(isWanted!()).toBe(false)
})

test('downloading a folder downloads all its files, and lists each one when it is finished', async () => {
  await openApp('/resourceLib')
  await button('下载合同范本').click()
  await button(/已添加至下载列表/).click()
  // This takes long, because only three downloads run at a time.
  await expect.element(page.getByText('已下载(10)'), { timeout: 30_000 }).toBeVisible()
  expect(await files.list(`${folder}/合同范本/劳动用工`)).toHaveLength(4)
  expect(sentTo('/appapi/downloadRecord/add')).toContainEqual({
    resourceId: expect.any(Number),
    fileName: `${folder}/合同范本/买卖与承揽/对账单.pdf`,
    catalog: '/合同范本/买卖与承揽/对账单.pdf',
    fileSize: expect.stringMatching(/KB$/),
  })
  pop()

  // A file that was deleted from the phone can be downloaded again.
  await files.delete(`${folder}/合同范本/授权委托书.docx`)
  await button('下载合同范本').click()
  await expect.poll(() => files.exists(`${folder}/合同范本/授权委托书.docx`)).toBe(true)

  answerInstead({ path: '/appapi/resourceLibrary/getFileInfo', body: envelope([]), times: 1 })
  await button('下载历年案例').click()
  await expect.poll(shownToasts).toContain('无权限下载')
  refuseOnce('/appapi/resourceLibrary/getFileInfo', '服务繁忙')
  await button('下载历年案例').click()
  await expect.poll(shownToasts).toContain('服务繁忙')
  expect(ResourceLibBatchDownLoad.downloadFileList).toEqual([])
  expect(sentTo('/appapi/downloadRecord/add')).toHaveLength(10)
})
