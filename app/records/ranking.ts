import { pageOf, record, text, type ValueOf } from './mapping'

export const DragonTigerRows = record('DragonTigerRows', {
  countTotal: text,
  countUser: text,
  /** The fees that the company gets. `practicalMoney` is what the customers have paid. */
  money: text,
  nickName: text,
  practicalMoney: text,
  validYear: text,
})
export type DragonTigerRows = ValueOf<typeof DragonTigerRows>

export const DragonTigerEntity = pageOf('DragonTigerEntity', DragonTigerRows)
export type DragonTigerEntity = ValueOf<typeof DragonTigerEntity>
