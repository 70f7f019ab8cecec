import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, refuseOnce, requests, sentTo } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator, pushNamed } from '../../../core/pages/navigator'
import { audio } from '../../../platform/audio'
import { WorkSent } from '../shared/studioEvents'

const path = '/appapi/video/list'
const work = (name: string) => page.getByRole('article', { name, exact: true })
const videos = (...records: object[]) => envelope({ hasNext: false, records: records.map((video, id) => ({ id: id + 1, ...video })) })

async function openMine() {
  await openApp('/digitalHumanIndex')
  await button('个人中心').click()
}

test('updates the states of videos without moving the list', async () => {
  await openApp('/digitalHumanIndex')
  const others = Array.from({ length: 8 }, (_, index) => ({ name: `旧${index}`, mergeStatus: 2, videoUrl: 'https://films.test/1.mp4' }))
  answerInstead({
    path,
    body: videos({ name: '甲', mergeStatus: 1 }, { name: '乙', mergeStatus: 3, mergeMessage: '时长不足' }, ...others),
    times: 1,
  })
  vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] })
  await button('个人中心').click()
  await expect.element(work('甲').getByText('视频合成中')).toBeVisible()
  await expect.element(work('乙').getByText('时长不足')).toBeVisible()
  await button('甲的操作').click()
  await expect.element(button('重命名')).toBeVisible()
  expect(button('下载视频').query()).toBeNull()
  await button('重命名').click()
  await button('取消').click()

  const topOfRow = () => Math.round(work('旧7').element().getBoundingClientRect().top)
  work('旧7').element().scrollIntoView({ block: 'center' })
  const before = topOfRow()
  const asked = sentTo(path).length
  answerInstead({
    path,
    body: videos({ name: '甲', mergeStatus: 2, videoUrl: 'https://films.test/2.mp4' }, { name: '乙', mergeStatus: 3 }, ...others),
  })
  await vi.advanceTimersByTimeAsync(10_000)
  vi.useRealTimers()
  await expect.element(button('播放甲')).toBeInTheDocument()
  expect(sentTo(path).slice(asked)).toMatchObject([{ pageNum: 1 }])
  expect(topOfRow()).toBe(before)
})

test('does not refresh videos while they are still loading', async () => {
  await openApp('/digitalHumanIndex')
  const answer = answerLater({ path, body: videos({ name: '甲' }) })
  vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] })
  await button('个人中心').click()
  await expect.poll(() => sentTo(path)).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(10_000)
  vi.useRealTimers()
  await answer()
  await expect.element(work('甲')).toBeVisible()
  expect(sentTo(path)).toHaveLength(1)
})

test('a new work is listed even if the list was filtered', async () => {
  await openMine()
  const chip = button('高清形象')
  await chip.click()
  await expect.element(chip).toHaveAttribute('aria-pressed', 'true')
  WorkSent.fire({ kind: 'video', isShown: true })
  await expect.element(chip).toHaveAttribute('aria-pressed', 'false')
  await expect.poll(() => sentTo(path).at(-1)).toMatchObject({ platformServiceId: null })
})

test('renames and deletes works, and keeps a name that could not be saved', async () => {
  await openMine()
  await page.getByRole('tab', { name: '我的数字人' }).click()
  await button('办公室·正装的操作').click()
  await button('重命名').click()
  const name = page.getByPlaceholder('请输入新的名称')
  await name.fill('前台')
  refuseOnce('/appapi/figure/edit', '名称已存在')
  await button('确定').click()
  await expect.element(page.getByText('名称已存在')).toBeVisible()
  await expect.element(name).toHaveValue('前台')
  const answer = answerLater({ path: '/appapi/figure/edit', times: 1 })
  await button('确定').click()
  await expect.poll(() => sentTo('/appapi/figure/edit')).toHaveLength(2)
  navigator.back()
  await answer()
  await expect.element(work('前台')).toBeVisible()
  expect(sentTo('/appapi/figure/edit').at(-1)).toMatchObject({ name: '前台', sex: 2 })

  await button('前台的操作').click()
  await button('删除').click()
  await button('确定').click()
  await expect.element(work('前台')).not.toBeInTheDocument()
  await expect.element(work('书房·男律师')).toBeVisible()

  await page.getByRole('tab', { name: '我的音色' }).click()
  await button('我的声音的操作').click()
  await button('删除').click()
  await button('确定').click()
  await expect.element(work('我的声音')).not.toBeInTheDocument()
  const deleted = requests.flatMap(({ path }) => /^\/appapi\/(\w+)\/del\/\/\d+$/.exec(path)?.[1] ?? [])
  expect(deleted).toEqual(['figure', 'voice'])
})

test('plays one voice at a time, and stops when another page opens', async () => {
  await openMine()
  await page.getByRole('tab', { name: '我的音色' }).click()
  await button('播放我的声音').click()
  audio.silence() // as a video does, before the sound has begun
  await expect.element(button('停止我的声音')).not.toBeInTheDocument()
  await button('播放我的声音').click()
  await expect.element(button('停止我的声音')).toBeVisible()
  const heard = work('我的声音').getByText(/^[1-9]"$/)
  await expect.element(heard).toBeVisible()
  void pushNamed('/myCarmine')
  await expect.element(button('复制卡密').first()).toBeVisible()
  expect(heard.query()).toBeNull()
})

test('redeeming a card code adds to the remaining uses', async () => {
  await openMine()
  await button('卡密兑换').click()
  const code = page.getByLabelText('卡密', { exact: true })
  await code.fill('没有这个')
  await button('确认兑换').click()
  await expect.element(page.getByText('卡密不存在，请核对后重试')).toBeVisible()
  await expect.element(code).toHaveValue('没有这个')
  await code.fill('EK7C-MYL9-E3DK-CRJ6')
  await button('确认兑换').click()
  await expect.element(page.getByRole('dialog', { name: '卡密兑换' })).not.toBeInTheDocument()
  await expect.element(page.getByRole('definition').filter({ hasText: '20次' })).toBeVisible()
})

test('the account can be reloaded if that has failed, and is refreshed after a text was written', async () => {
  const leftPath = '/appapi/humanUser/getVipEquity'
  await openApp('/digitalHumanIndex')
  for (const asked of [leftPath, '/appapi/humanUser/getInfo']) refuseOnce(asked, '服务繁忙')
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
  answerInstead({ path: leftPath, body: envelope({ textCount: '199' }) })
  await button('免费创作').click()
  await expect.element(page.getByText('199')).toBeInTheDocument()
})
