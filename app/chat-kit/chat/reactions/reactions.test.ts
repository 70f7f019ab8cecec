import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { button } from '../../../../test/button'
import { openChatPage } from '../../../../test/chat'
import { longPress } from '../../../../test/longPress'
import { ChatCode, chat, ElemType } from '../../../platform/chat'
import { reactionsOf, withReaction } from './reactions'

const [heart, thumb, fist] = [10084, 128077, 9994]

test.each([
  ['', `{"messageReaction":{"${thumb}":["me"]}}`],
  ['no JSON', `{"messageReaction":{"${thumb}":["me"]}}`],
  [`{"messageReaction":{"${thumb}":["you"]}}`, `{"messageReaction":{"${thumb}":["me","you"]}}`],
  [
    `{"orderId":12345678901234567890,"messageReaction":{"${thumb}":["you"],"${fist}":["you"]},"messageReply":{"messageID":"m\\"5\\":"}}`,
    `{"orderId":12345678901234567890,"messageReaction":{"${thumb}":["me","you"],"${fist}":["you"]},"messageReply":{"messageID":"m\\"5\\":"}}`,
  ],
])('adding a reaction keeps all other valid data in `%s`', (oldData, newData) => {
  expect(withReaction(oldData, thumb, 'me', true)).toBe(newData)
  expect(withReaction(newData, thumb, 'me', true)).toBe(newData)
})

test('reactions keep their stored order, without invalid ones and those that nobody has added', () => {
  const cloudCustomData = `{"messageReaction":{"${thumb}":["a"],"${heart}":[],"${fist}":["b"],"smile":["c"],"5":"d","-5":["e"],"1.5":["f"]}}`
  expect([...reactionsOf({ cloudCustomData })]).toEqual([
    [thumb, ['a']],
    [fist, ['b']],
  ])
})

test('a manipulated message with thousands of reactions does not slow down the chat', async () => {
  const codes = Array.from({ length: 2500 }, (_, index) => [0x1f300 + index, ['c5003']])
  const cloudCustomData = JSON.stringify({ messageReaction: Object.fromEntries(codes) })
  await openChatPage('/plainChat', ({ chat: service }, self) => {
    const content = { elemType: ElemType.text, textElem: { text: '看这里' } }
    service.post({ from: 'c5003', userID: self }, content, { cloudCustomData })
    return { userID: 'c5003' }
  })
  await expect.element(page.getByText('看这里')).toBeInTheDocument()
  expect(page.getByText('...共1人').elements().length).toBeLessThan(200)
})

const openMessage = () =>
  openChatPage('/plainChat', ({ chat: service }, self) => {
    service.postText({ from: 'c5003', userID: self }, '合同签好了')
    return { userID: 'c5003' }
  })

const reactWithThumb = async () => {
  await expect.element(page.getByText('合同签好了')).toBeVisible()
  longPress(page.getByText('合同签好了').element())
  await button('👍').click()
}

const refusal = { code: ChatCode.notMember, desc: '', data: null }
const getOwnName = () => page.getByText('林建国', { exact: true })

test('a reaction that is refused at first is retried, and appears once', async () => {
  await openMessage()
  const modify = vi.spyOn(chat, 'modifyMessage').mockResolvedValueOnce(refusal).mockResolvedValueOnce(refusal)
  await reactWithThumb()
  await expect.poll(() => modify.mock.calls.length).toBe(3)
  expect(await modify.mock.results[2]!.value).toMatchObject({ code: ChatCode.success })
  await expect.element(getOwnName()).toBeVisible()
})

test('a reaction appears at once, and disappears if all attempts are refused', async () => {
  await openMessage()
  const response = Promise.withResolvers<typeof refusal>()
  const modify = vi.spyOn(chat, 'modifyMessage').mockReturnValue(response.promise)
  await reactWithThumb()
  await expect.element(getOwnName()).toBeVisible()
  response.resolve(refusal)
  await expect.element(getOwnName()).not.toBeInTheDocument()
  expect(modify).toHaveBeenCalledTimes(5)
})
