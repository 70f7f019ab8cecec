import { states } from '../../../ui/states/states'

const orderStates = states({
  0: { name: '应征中', tone: 'active' },
  1: { name: '进行中', tone: 'active' },
  2: { name: '已完成', tone: 'done' },
  3: { name: '撤销中', tone: 'active' },
  4: { name: '已撤销', tone: 'active' },
})

/** Where an order stands. What is none of these has failed. */
export const orderState = (status: number | null) => orderStates.of(status) ?? { name: '已失败', tone: 'active' as const }
