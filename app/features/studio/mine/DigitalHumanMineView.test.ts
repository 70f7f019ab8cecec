import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, refuseOnce, requests, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import type { BaseController } from '../../../core/BaseController'
import { PagedList } from '../../../core/lists/PagedList'
import { navigator, pushNamed } from '../../../core/pages/navigator'
import { BaseResponse } from '../../../core/requests/BaseResponse'
import { audio } from '../../../platform/audio'
import { WorkSubmitted } from '../shared/studioEvents'
import { deleteWork, renameWork } from './works/operations'

const path = '/appapi/video/list'
const workCard = (name: string) => page.getByRole('article', { name, exact: true })
const videoListBody = (...records: object[]) =>
  envelope({ hasNext: false, records: records.map((video, id) => ({ id: id + 1, ...video })) })

async function openPersonalCentre() {
  await openApp('/digitalHumanIndex')
  await button('个人中心').click()
}

test('updates the states of videos without moving the list', async () => {
  await openApp('/digitalHumanIndex')
  const otherVideos = Array.from({ length: 8 }, (_, index) => ({
    name: `旧${index}`,
    mergeStatus: 2,
    videoUrl: 'https://films.test/1.mp4',
  }))
  answerInstead({
    path,
    body: videoListBody({ name: '甲', mergeStatus: 1 }, { name: '乙', mergeStatus: 3, mergeMessage: '时长不足' }, ...otherVideos),
    times: 1,
  })
  vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] })
  await button('个人中心').click()
  await expect.element(workCard('甲').getByText('视频合成中')).toBeVisible()
  await expect.element(workCard('乙').getByText('时长不足')).toBeVisible()
  await button('甲的操作').click()
  await expect.element(button('重命名')).toBeVisible()
  expect(button('下载视频').query()).toBeNull()
  await button('重命名').click()
  await button('取消').click()

  const getRowTop = () => Math.round(workCard('旧7').element().getBoundingClientRect().top)
  workCard('旧7').element().scrollIntoView({ block: 'center' })
  const initialTop = getRowTop()
  const requestCount = sentTo(path).length
  answerInstead({
    path,
    body: videoListBody(
      { name: '甲', mergeStatus: 2, videoUrl: 'https://films.test/2.mp4' },
      { name: '乙', mergeStatus: 3 },
      ...otherVideos,
    ),
  })
  await vi.advanceTimersByTimeAsync(10_000)
  vi.useRealTimers()
  await expect.element(button('播放甲')).toBeInTheDocument()
  expect(sentTo(path).slice(requestCount)).toMatchObject([{ pageNum: 1 }])
  expect(getRowTop()).toBe(initialTop)
})

test('does not refresh videos while they are still loading', async () => {
  await openApp('/digitalHumanIndex')
  const respond = answerLater({ path, body: videoListBody({ name: '甲' }) })
  vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] })
  await button('个人中心').click()
  await expect.poll(() => sentTo(path)).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(10_000)
  vi.useRealTimers()
  await respond()
  await expect.element(workCard('甲')).toBeVisible()
  expect(sentTo(path)).toHaveLength(1)
})

test('a new work is listed even if the list was filtered', async () => {
  await openPersonalCentre()
  const filterChip = button('高清形象')
  await filterChip.click()
  await expect.element(filterChip).toHaveAttribute('aria-pressed', 'true')
  WorkSubmitted.fire({ kind: 'video', isShown: true })
  await expect.element(filterChip).toHaveAttribute('aria-pressed', 'false')
  await expect.poll(() => sentTo(path).at(-1)).toMatchObject({ platformServiceId: null })
})

test('renames and deletes works, and keeps a name that could not be saved', async () => {
  await openPersonalCentre()
  await page.getByRole('tab', { name: '我的数字人' }).click()
  await button('办公室·正装的操作').click()
  await button('重命名').click()
  const nameField = page.getByPlaceholder('请输入新的名称')
  await nameField.fill('前台')
  refuseOnce('/appapi/figure/edit', '名称已存在')
  await button('确定').click()
  await expect.element(page.getByText('名称已存在')).toBeVisible()
  await expect.element(nameField).toHaveValue('前台')
  const respond = answerLater({ path: '/appapi/figure/edit', times: 1 })
  await button('确定').click()
  await expect.poll(() => sentTo('/appapi/figure/edit')).toHaveLength(2)
  navigator.back()
  await respond()
  await expect.element(workCard('前台')).toBeVisible()
  expect(sentTo('/appapi/figure/edit').at(-1)).toMatchObject({ name: '前台', sex: 2 })

  await button('前台的操作').click()
  await button('删除').click()
  await button('确定').click()
  await expect.element(workCard('前台')).not.toBeInTheDocument()
  await expect.element(workCard('书房·男律师')).toBeVisible()

  await page.getByRole('tab', { name: '我的音色' }).click()
  await button('我的声音的操作').click()
  await button('删除').click()
  await button('确定').click()
  await expect.element(workCard('我的声音')).not.toBeInTheDocument()
  const deletedKinds = requests.flatMap(({ path }) => /^\/appapi\/(\w+)\/del\/\/\d+$/.exec(path)?.[1] ?? [])
  expect(deletedKinds).toEqual(['figure', 'voice'])
})

test('after a lost response, a work is looked up even if it is not on the first page of the list', async () => {
  await openPersonalCentre()
  const [controller] = navigator.topPage!.controllers.values() as Iterable<BaseController>
  const storedNames = ['甲', '乙']
  const list = new PagedList(1, async ({ pageNum }) => {
    const result = storedNames.map((name, index) => ({ id: index + 1, name })).slice(pageNum - 1, pageNum)
    return new BaseResponse({ code: 200, result })
  })
  const work = { kind: 'video', id: 2, name: '乙', workList: { list, service: null } } as const
  await list.reload()
  answerInstead({ path: '/appapi/video/reName', status: 502 })
  void renameWork(controller!, work)
  await page.getByPlaceholder('请输入新的名称').fill('丙')
  storedNames[1] = '丙'
  await button('确定').click()
  await expect.poll(shownToasts).toEqual(['操作成功'])

  await list.reload()
  answerInstead({ path: '/appapi/video/delete//2', status: 502 })
  void deleteWork(controller!, work)
  await button('确定').click()
  await expect.poll(shownToasts).toEqual(['操作成功', '服务器异常，请稍后重试'])
})

test('plays one voice at a time, and stops when another page opens', async () => {
  await openPersonalCentre()
  await page.getByRole('tab', { name: '我的音色' }).click()
  await button('播放我的声音').click()
  audio.silence() // a video that starts also stops a sound that is still loading
  await expect.element(button('停止我的声音')).not.toBeInTheDocument()
  await button('播放我的声音').click()
  await expect.element(button('停止我的声音')).toBeVisible()
  const playedSeconds = workCard('我的声音').getByText(/^[1-9]"$/)
  await expect.element(playedSeconds).toBeVisible()
  void pushNamed('/myCarmine')
  await expect.element(button('复制卡密').first()).toBeVisible()
  expect(playedSeconds.query()).toBeNull()
})

test('redeeming a card code adds to the remaining uses', async () => {
  await openPersonalCentre()
  await button('卡密兑换').click()
  const codeField = page.getByLabelText('卡密', { exact: true })
  await codeField.fill('没有这个')
  await button('确认兑换').click()
  await expect.element(page.getByText('卡密不存在，请核对后重试')).toBeVisible()
  await expect.element(codeField).toHaveValue('没有这个')
  await codeField.fill('EK7C-MYL9-E3DK-CRJ6')
  await button('确认兑换').click()
  await expect.element(page.getByRole('dialog', { name: '卡密兑换' })).not.toBeInTheDocument()
  await expect.element(page.getByRole('definition').filter({ hasText: '20次' })).toBeVisible()
})

test('the account can be loaded again after a failure, and is refreshed after a text was written', async () => {
  const equityPath = '/appapi/humanUser/getVipEquity'
  await openApp('/digitalHumanIndex')
  for (const accountPath of [equityPath, '/appapi/humanUser/getInfo']) refuseOnce(accountPath, '服务繁忙')
  await button('个人中心').click()
  await expect.poll(() => page.getByText('--').elements()).toHaveLength(4)
  await button(/点击重试/)
    .first()
    .click()
  await expect.element(page.getByText(/^ID: \w/)).toBeVisible()
  await button(/点击重试/).click()
  await expect.element(page.getByText('--').first()).not.toBeInTheDocument()
  void pushNamed('/titleGenerate', { args: 2 })
  await page.getByLabelText('视频内容').fill('签合同')
  answerInstead({ path: equityPath, body: envelope({ textCount: '199' }) })
  await button('免费创作').click()
  await expect.element(page.getByText('199')).toBeInTheDocument()
})
