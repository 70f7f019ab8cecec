import { beforeAll, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { seats } from '../../../../stand-in/chat'
import { startLoggedIn } from '../../../../stand-in/chat/testClients'
import { openApp, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { StorageManager } from '../../../core/account/StorageManager'
import { navigator, pop, pushNamed } from '../../../core/pages/navigator'
import { CommonRequest } from '../../../core/requests/CommonRequest'
import { chat, newSingleConversation } from '../../../platform/chat'
import { files } from '../../../platform/files'
import { type Picked, pickers } from '../../../platform/pickers'
import { CloudImTools } from '../../../services/chat/CloudImTools'

const getLoggedInUser = async () => (await chat.getLoginUser()).data
const seatTab = (name: string) => page.getByRole('tab', { name })

beforeAll(() => CloudImTools.start(async () => {}))

/** Logs in, and returns the credentials of the shared accounts. */
async function logIn() {
  const world = await openApp('/', { user: '何晓敏' })
  await CommonRequest.getImNewToken()
  await expect.poll(() => CloudImTools.isMainImLogin).toBe(true)
  return { world, dataList: seats.map(({ userID }) => ({ imAccountNo: userID, imUserSig: world.chat.signatureFor(userID) })) }
}

test('the user chats from the selected shared account while the page is open, and from their own afterwards', async () => {
  const { world, dataList } = await logIn()
  dataList[4]!.imUserSig = 'wrong'
  void pushNamed('/serviceDepartment', { args: { dataList: dataList.slice(0, 5), index: 3 } })
  await expect.element(page.getByText('对方今天联系我了，说愿意谈')).toBeVisible()

  for (const name of ['在线咨询', '合同代写', '合同审核']) await seatTab(name).click()
  await expect.element(page.getByText('好的，那押金部分呢？')).toBeVisible()
  expect(await getLoggedInUser()).toBe('seat4')
  await seatTab('我要打官司').click()
  await expect.poll(shownToasts).toContain('该坐席暂未开通')
  await expect.element(seatTab('合同审核')).toHaveAttribute('aria-selected', 'true')

  await page.getByText('好的，那押金部分呢？').click()
  await expect.poll(() => navigator.openRouteNames.at(-1)).toBe('/chat')
  await startLoggedIn(world.chat, 'seat4')
  await expect.element(page.getByText('获取失败，点击重试')).toBeVisible()
  await expect.poll(getLoggedInUser).toBe('u1005')
  expect(StorageManager.isLoggedIn).toBe(true)
  await page.getByText('获取失败，点击重试').click()
  await expect.element(page.getByText('好的，那押金部分呢？')).toBeVisible()

  await seatTab('借款纠纷').click()
  await expect.element(page.getByText('获取失败，点击重试')).toBeVisible()
  await expect.element(page.getByText('好的，那押金部分呢？')).not.toBeInTheDocument()
  pop()
  await expect.poll(getLoggedInUser).toBe('u1005')
})

test('a photo from the chat of a shared account is not sent in the user’s own name after they have left', async () => {
  const { promise: fileSize, resolve: resolveFileSize } = Promise.withResolvers<number>()
  onTestFinished(() => void vi.restoreAllMocks())
  vi.spyOn(pickers, 'gallery').mockResolvedValue([{ kind: 'image', path: '合同.png' } as Picked])
  const readSize = vi.spyOn(files, 'size').mockReturnValue(fileSize)
  vi.spyOn(chat, 'createImage').mockImplementation(chat.createText)
  const send = vi.spyOn(chat, 'sendMessage')
  const { dataList } = await logIn()
  void pushNamed('/serviceDepartment', { args: { dataList, index: 4 } })
  await page.getByText('好的，那押金部分呢？').click()
  await button('更多').click()
  await button('照片').click()
  await expect.poll(() => readSize).toHaveBeenCalled()
  pop()
  pop()
  await expect.poll(getLoggedInUser).toBe('u1005')
  resolveFileSize(1)
  await expect.poll(shownToasts).toContain('聊天账号已切换，消息未发送')
  expect(send).not.toHaveBeenCalled()
})

test('a chat that is opened right after leaving the shared accounts belongs to the user’s own account', async () => {
  const { dataList } = await logIn()
  void pushNamed('/serviceDepartment', { args: { dataList, index: 4 } })
  await expect.element(page.getByText('好的，那押金部分呢？')).toBeVisible()
  pop()
  void pushNamed('/chat', { args: { selectedConversation: newSingleConversation('c5003') } })
  await page.getByRole('textbox', { name: '消息' }).fill('您好')
  await button('发送').click()
  await expect.element(page.getByRole('log').getByText('您好', { exact: true })).toBeVisible()
  expect(await getLoggedInUser()).toBe('u1005')
})
