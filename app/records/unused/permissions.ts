import { boolean, list, record, text, type ValueOf } from '../mapping'

export const MenuAuthEntity = record('MenuAuthEntity', {
  disabledList: list(text),
  hideList: list(text),
})
export type MenuAuthEntity = ValueOf<typeof MenuAuthEntity>

export const AuthEntryEntity = record('AuthEntryEntity', {
  libraryAuth: boolean,
  eduAuth: boolean,
})
export type AuthEntryEntity = ValueOf<typeof AuthEntryEntity>
