import { BoardCard } from '../cards/BoardCard'
import type { CardData, CardOwner } from '../cards/CardData'
import { channelCards, managerCard, overallCards, partnerCards, regionCard } from './saleCards'
import { legalCards, mediationCards, operationsCards } from './workCards'

/** The boards to choose from in the title bar. The sales board has three tabs, each with a board of its own. */
export const boardTypes = {
  sale: { name: '销售看板', permission: 'sale_board' },
  operations: { name: '运营看板', permission: 'operation_board' },
  mediate: { name: '调解看板', permission: 'mediate_board' },
  legal: { name: '法务看板', permission: 'legal_board' },
}
export type BoardType = keyof typeof boardTypes

export const saleTabs = [
  { name: '全部', board: 'all' },
  { name: '合伙人看板', board: 'partner' },
  { name: '渠道看板', board: 'channel' },
] as const

/** Users who can't choose a board see the first of these that they have permission for. */
export const singleBoards = [
  { permission: 'legal_board', board: 'legal', type: 'legal' },
  { permission: 'partner_board', board: 'partner', type: 'sale' },
  { permission: 'mediate_board', board: 'mediate', type: 'mediate' },
  { permission: 'channel_board', board: 'channel', type: 'sale' },
  { permission: 'operation_board', board: 'operations', type: 'operations' },
] as const

type Board = (typeof saleTabs)[number]['board'] | (typeof singleBoards)[number]['board']

export function createBoards(owner: CardOwner): Record<Board, BoardCard[]> {
  const cardsOf = (cards: CardData<any, any>[]) => cards.map((data) => new BoardCard(data, owner))
  return {
    all: cardsOf([overallCards.days, overallCards.week, overallCards.month]),
    partner: cardsOf([partnerCards.day, partnerCards.week, partnerCards.month]),
    channel: channelBoard(owner),
    operations: cardsOf(operationsCards),
    mediate: cardsOf(mediationCards),
    legal: cardsOf(legalCards),
  }
}

/** The report of the monthly card opens with the week that is selected on the weekly card. */
function channelBoard(owner: CardOwner): BoardCard[] {
  const days = new BoardCard(channelCards.days, owner)
  const week = new BoardCard(channelCards.week, owner)
  const monthReport = (choice: { month: string }) => {
    const { route, args } = channelCards.month.report(choice)
    return { route, args: { ...(args as object), weekDateIndex: week.source.choice.week?.order } }
  }
  const month = new BoardCard({ ...channelCards.month, report: monthReport }, owner)
  return [days, week, month, new BoardCard(regionCard, owner), new BoardCard(managerCard, owner)]
}
