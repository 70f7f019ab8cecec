import { expect, test } from 'vitest'
import { shopOrderState } from './shopOrders'

test.each([0, 8, null])('an order with the unknown status %j still has a name for its state, and can be bought again', (status) =>
  expect(shopOrderState(status)).toMatchObject({ name: '全部', can: ['buyAgain'] }),
)
