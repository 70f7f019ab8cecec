import { boolean, record, text, type ValueOf } from '../mapping'

export const AsrAuthEntity = record('AsrAuthEntity', {
  isAuth: boolean,
  appId: text,
  secretId: text,
  secretKey: text,
})
export type AsrAuthEntity = ValueOf<typeof AsrAuthEntity>
