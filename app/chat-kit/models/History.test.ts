import { expect, test } from 'vitest'
import { messageWith } from '../../platform/chat'
import { History } from './History'

test('of a burst, what is shown after later ones stands before them, or waits for its page', () => {
  const history = new History({ conversationID: 'c2c_c5003', userID: 'c5003', groupID: '' }, new Map())
  for (const seq of ['7', '8', '11', '', '9', '6', '12', '10']) history.add(messageWith({ seq, msgID: `m${seq}` }))
  expect(history.ids).toEqual(['m7', 'm8', 'm9', 'm10', 'm11', 'm', 'm12'])
})
