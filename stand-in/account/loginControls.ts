import { Hono } from 'hono'
import type { User } from '../people'
import { areaTree } from '../shared/areaTree'
import { mobileRule } from '../shared/refusals'
import { bodyOf, respond } from '../shared/responses'
import type { World } from '../World'

/** The code in every text message. */
export const smsCode = '246810'

/** What login screens and forms request: the login history, text messages, and provinces with their cities. */
export function loginControls({ people }: World, loginHistory: Set<User>) {
  return new Hono()
    .post('/publicApi/selectData/areaTree', (context) => respond(context, areaTree))
    .get('/publicApi/login/getLoginHistory', (context) => {
      const accounts = [...loginHistory].reverse().filter((user) => people.users.includes(user))
      return respond(
        context,
        accounts.map(({ avatar, mobile, nickname }, index) => ({ avatar, mobile, nickName: nickname, isRecent: index === 0 })),
      )
    })
    .post('/publicApi/login/removeHistory', async (context) => {
      const { mobile } = await bodyOf(context)
      for (const user of loginHistory) if (user.mobile === mobile) loginHistory.delete(user)
      return respond(context)
    })
    .post('/publicApi/login/sendSmsCode', async (context) => {
      await bodyOf(context, { phoneNumber: mobileRule })
      return respond(context)
    })
}
