import { Hono } from 'hono'
import { util } from '../app/platform/util'
import { type Area, answer } from './backEnd'

/** Lets the app use the cloud's speech recognition for a while. */
export const speech: Area = () =>
  new Hono().post('/appapi/common/getAsrToken', (context) =>
    answer(context, { appId: '1300000000', tmpSecretId: util.uuidV4(), tmpSecretKey: util.uuidV4(), token: util.uuidV4() }),
  )
