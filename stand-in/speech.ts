/*
 * Answers the app's requests for speech recognition with made-up credentials and fixed sentences,
 * without listening to any recording. The usage log is checked but not kept.
 */
import { Hono } from 'hono'
import { util } from '../app/platform/util'
import { bodyOf, respond } from './shared/responses'
import type { Area } from './World'

const sentences = [
  '您好，合同我已经看过了，第三条的付款时间能不能再往后推一周？',
  '材料我下午发到群里，麻烦您先帮忙看一下。',
  '好的，明天上午十点，我们在公司见。',
]

/** Stands in for speech recognition. The same recording always gives the same text. */
export const speech: Area = () =>
  new Hono()
    .post('/appapi/common/getAsrToken', (context) =>
      respond(context, { appId: '1300000000', tmpSecretId: util.uuidV4(), tmpSecretKey: util.uuidV4(), token: util.uuidV4() }),
    )
    .post('/appapi/asrUseLog/add', async (context) => {
      await bodyOf(context, { duration: ['参数错误', Number.isInteger], conversationId: '参数错误' })
      return respond(context)
    })
    .post('/appapi/chatGroup/voiceRecognition', async (context) => {
      const { url } = await bodyOf(context, { url: '语音地址不能为空' })
      // The length of the address selects the sentence: 40 characters leave a remainder of 1,
      // which is the second of the three.
      return respond(context, sentences[url.length % sentences.length])
    })
