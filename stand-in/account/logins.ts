import { type Context, Hono } from 'hono'
import { util } from '../../app/platform/util'
import { type User, userDetailsOf } from '../people'
import { isOptionalText } from '../shared/refusals'
import { bodyOf, refuse, respond } from '../shared/responses'
import type { World } from '../World'
import { smsCode } from './loginControls'
import type { WechatAccounts } from './WechatAccounts'

/** Login by password, by text message or by WeChat. A new WeChat account must first be linked to a user's phone number. */
export function logins(world: World, wechatAccounts: WechatAccounts, loginHistory: Set<User>) {
  /** Returns the user, or a response that refuses the login. */
  function authenticate(context: Context, { phoneNumber, password, smsCode: code }: Record<string, any>): User | Response {
    const user = world.people.users.find(({ mobile }) => mobile === phoneNumber)
    if (password) return user?.password === password ? user! : refuse(context, '账号或密码错误，请重新输入')
    if (!user) return refuse(context, '该手机号尚未开通账号，请联系管理员')
    if (!user.enableLogin) return refuse(context, '该账号不允许验证码登录，请使用密码登录')
    return code === smsCode ? user : refuse(context, '验证码错误，请重新输入')
  }

  const logIn = (user: User, extraFields: object = {}) => {
    const token = util.uuidV4()
    world.sessions.set(token, user)
    loginHistory.delete(user) // otherwise `add` would keep the user's earlier position
    loginHistory.add(user)
    return {
      ...userDetailsOf(user),
      token,
      customUuid: `uuid-${user.userId}`,
      phoneNumber: user.mobile,
      realPhoneNumber: user.mobile,
      ...extraFields,
    }
  }

  const logInWithPasswordOrCode = async (context: Context) => {
    const user = authenticate(context, await bodyOf(context))
    return user instanceof Response ? user : respond(context, logIn(user))
  }

  return new Hono()
    .post('/publicApi/login/password', logInWithPasswordOrCode)
    .post('/publicApi/login/smsCode', logInWithPasswordOrCode)
    .post('/publicApi/login/appWechat', async (context) => {
      const credentials = await bodyOf(context, { loginCode: ['微信授权已失效，请重新授权', isOptionalText] })
      const wechatId = wechatAccounts.find(credentials)
      if (!wechatId) return refuse(context, '微信授权已失效，请重新授权', 424)
      let user = wechatAccounts.ownerOf(wechatId)
      if (!user) {
        if (!credentials.phoneNumber) return refuse(context, '请先绑定手机号', 422)
        const phoneOwner = authenticate(context, credentials)
        if (phoneOwner instanceof Response) return phoneOwner
        if (wechatAccounts.accountOf(phoneOwner)) return refuse(context, '该手机号已绑定其他微信号', 423)
        wechatAccounts.bind(wechatId, phoneOwner)
        user = phoneOwner
      }
      return respond(context, logIn(user, wechatAccounts.createToken(wechatId, credentials.loginCode)))
    })
}
