import { expect, test } from 'vitest'
import { orderState } from './shopOrders'

test.each([0, 8, null])('an order in the unknown state %j has a name, and can be ordered again', (status) =>
  expect(orderState(status)).toMatchObject({ name: '全部', can: ['buyAgain'] }),
)
