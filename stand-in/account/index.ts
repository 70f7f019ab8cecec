import { Hono } from 'hono'
import { userDetailsOf } from '../people'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import type { Area } from '../World'
import { loginControls } from './loginControls'
import { logins } from './logins'
import { accountSettings } from './settings'
import { WechatAccounts } from './WechatAccounts'

/** Login, and the user's own account. */
export const account: Area = (world) => {
  const wechatAccounts = new WechatAccounts()
  /** The users who have logged in, the latest one last. Contains three users at the start. */
  const loginHistory = new Set(world.people.users.slice(0, 3).reverse())
  return new Hono()
    .route('/', loginControls(world, loginHistory))
    .route('/', logins(world, wechatAccounts, loginHistory))
    .route('/', accountSettings(world, wechatAccounts))
    .post('/appapi/appUser/details', (context) => respond(context, userDetailsOf(userOf(world, context))))
    .post('/appapi/appUser/updatePassword', async (context) => {
      const { password, oldPassword } = await bodyOf(context, { password: '请输入新密码' })
      const user = userOf(world, context)
      if (oldPassword !== user.password) return refuse(context, '旧密码错误，请重新输入')
      user.password = password
      return respond(context, null, { msg: '密码修改成功，请重新登录' })
    })
}
