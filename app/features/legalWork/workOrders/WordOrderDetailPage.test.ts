import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, exampleFile, openApp, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { pushOffNamed } from '../../../core/pages/navigator'
import { files } from '../../../platform/files'

test('downloads all files under distinct names, and retries the one that failed', async () => {
  const folder = '/sdcard/download/QuilloryXiaoShou/资源库/工单9'
  const contractUrl = exampleFile('法律服务合同.txt')
  const fileList = [
    { originalName: '../合同.txt', resources: contractUrl },
    { originalName: '合同.txt', resources: `${contractUrl}?version=2` },
    { originalName: '讲解V1.2', resources: exampleFile('平台介绍.mp4') },
    { originalName: '没有地址.txt' },
  ]
  const videoPath = '/stand-in-files/examples/%E5%B9%B3%E5%8F%B0%E4%BB%8B%E7%BB%8D.mp4'
  await openApp('/wordOrderDetail', {
    args: 8, // work order 8, which contains the same contract as work order 9
    before: () => {
      answerInstead({ path: '/appapi/serviceLog/details/8', body: envelope({ id: 8, fileList: fileList.slice(0, 1) }) })
      answerInstead({ path: '/appapi/serviceLog/details/9', body: envelope({ id: 9, status: '2', finishTime: '2025-01-02', fileList }) })
      for (const path of [videoPath, decodeURI(videoPath)]) answerInstead({ path, status: 404, times: 1 })
    },
  })
  await button('下载../合同.txt').click()
  await expect.element(button('已下载../合同.txt')).toBeVisible()
  pushOffNamed('/wordOrderDetail', { args: 9 })
  await expect.element(page.getByText('完成时间：2025-01-02')).toBeVisible()
  await button('下载全部文件').click()
  await expect.element(button('已下载合同.txt')).toBeVisible()
  await expect.element(page.getByText('下载成功')).toBeVisible()
  await button('重新下载讲解V1.2').click()
  await expect.element(button('已下载讲解V1.2')).toBeVisible()
  expect(await files.list(folder)).toEqual(['合同.txt', '合同(1).txt', '讲解V1.2.mp4'].map((name) => `${folder}/${name}`))
  await expect.element(button('下载没有地址.txt')).toBeDisabled()
})

test('sends the files by mail, and keeps the address until that is done', async () => {
  const path = '/appapi/serviceLog/sendMail'
  await openApp('/wordOrderDetail', { args: 3003 })
  const address = page.getByPlaceholder('请输入邮箱')
  await button('发送文件至邮箱').click()
  await button('确定发送').click()
  await expect.poll(shownToasts).toContain('请输入邮箱')
  await address.fill('wang@')
  await button('确定发送').click()
  await expect.poll(() => sentTo(path)).toEqual([{ id: 3003, email: 'wang@' }])
  await button('取消发送').click()

  await button('发送文件至邮箱').click()
  await expect.element(address).toHaveValue('wang@')
  await address.fill('wang@example.com')
  await button('确定发送').click()
  await expect.poll(shownToasts).toContain('发送成功')
  await expect.element(address).not.toBeInTheDocument()
  await button('发送文件至邮箱').click()
  await expect.element(address).toHaveValue('')
})

test.each(['', undefined])('a card without a work order (%j) opens an empty page', async (args) => {
  await openApp('/wordOrderDetail', { args })
  await expect.element(page.getByText('暂无数据')).toBeVisible()
})
