import { Hono } from 'hono'
import { answer, bodyOf } from '../shared/answers'
import { areaTree } from '../shared/areaTree'
import { mobileRule } from '../shared/refusals'
import type { World } from '../World'

/** The code in every text message. */
export const smsCode = '246810'

/** What login screens and forms request: the login history, text messages, and provinces with their cities. */
export function loginControls(world: World) {
  const removed = new Set<string>()
  return new Hono()
    .post('/publicApi/selectData/areaTree', (context) => answer(context, areaTree))
    .get('/publicApi/login/getLoginHistory', (context) => {
      const accounts = accountsOf(world).filter(({ mobile }) => !removed.has(mobile))
      return answer(
        context,
        accounts.map(({ avatar, mobile, nickname }, index) => ({ avatar, mobile, nickName: nickname, isRecent: index === 0 })),
      )
    })
    .post('/publicApi/login/removeHistory', async (context) => {
      removed.add((await bodyOf(context)).mobile)
      return answer(context)
    })
    .post('/publicApi/login/sendSmsCode', async (context) => {
      await bodyOf(context, { phoneNumber: mobileRule })
      return answer(context)
    })
}

/** Returns the login history: users who logged in since the start, the latest first, then three default users. */
function accountsOf({ people, sessions }: World) {
  return [...new Set([...[...sessions.values()].reverse(), ...people.users.slice(0, 3)])]
}
