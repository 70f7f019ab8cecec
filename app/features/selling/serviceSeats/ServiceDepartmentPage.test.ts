import { beforeAll, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { seats } from '../../../../stand-in/chat'
import { startLoggedIn } from '../../../../stand-in/chat/testClients'
import { openApp, shownToasts } from '../../../../test/app'
import { StorageManager } from '../../../core/account/StorageManager'
import { navigator, pop, pushNamed } from '../../../core/pages/navigator'
import { CommonRequest } from '../../../core/requests/CommonRequest'
import { chat } from '../../../platform/chat'
import { CloudImTools } from '../../../services/chat/CloudImTools'

const loggedIn = async () => (await chat.getLoginUser()).data
const seat = (name: string) => page.getByRole('tab', { name })

beforeAll(() => CloudImTools.start(async () => {}))

test('the user chats from the selected shared account while the page is open, and from their own afterwards', async () => {
  const world = await openApp('/', { user: '何晓敏' })
  await CommonRequest.getImNewToken()
  await expect.poll(() => CloudImTools.isMainImLogin).toBe(true)
  const dataList = seats.map(({ userID }) => ({ imAccountNo: userID, imUserSig: world.chat.signatureFor(userID) }))
  dataList[4]!.imUserSig = 'wrong'
  void pushNamed('/serviceDepartment', { args: { dataList: dataList.slice(0, 5), index: 3 } })
  await expect.element(page.getByText('对方今天联系我了，说愿意谈')).toBeVisible()

  for (const name of ['在线咨询', '合同代写', '合同审核']) await seat(name).click()
  await expect.element(page.getByText('好的，那押金部分呢？')).toBeVisible()
  expect(await loggedIn()).toBe('seat4')
  await seat('我要打官司').click()
  await expect.poll(shownToasts).toContain('该坐席暂未开通')
  await expect.element(seat('合同审核')).toHaveAttribute('aria-selected', 'true')

  await page.getByText('好的，那押金部分呢？').click()
  await expect.poll(() => navigator.openRouteNames.at(-1)).toBe('/chat')
  await startLoggedIn(world.chat, 'seat4')
  await expect.element(page.getByText('获取失败，点击重试')).toBeVisible()
  await expect.poll(loggedIn).toBe('u1005')
  expect(StorageManager.isLoggedIn).toBe(true)
  await page.getByText('获取失败，点击重试').click()
  await expect.element(page.getByText('好的，那押金部分呢？')).toBeVisible()

  await seat('借款纠纷').click()
  await expect.element(page.getByText('获取失败，点击重试')).toBeVisible()
  await expect.element(page.getByText('好的，那押金部分呢？')).not.toBeInTheDocument()
  pop()
  await expect.poll(loggedIn).toBe('u1005')
})
