import { Hono } from 'hono'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import type { World } from '../World'
import { smsCode } from './loginControls'
import type { WechatAccounts } from './WechatAccounts'

/** The code that turns on login by text message. It has only four digits, like the app's input for this code. */
const confirmationCode = smsCode.slice(0, 4)

/** Profile, login and WeChat settings, and closing the account. */
export function accountSettings(world: World, wechatAccounts: WechatAccounts) {
  /** Ids of users who receive reminders in WeChat. */
  const remindedUserIds = new Set<string | null>()

  return new Hono()
    .post('/appapi/appUser/update', async (context) => {
      const { nickName, avatar } = await bodyOf(context, { nickName: '请输入名称' })
      const user = userOf(world, context)
      const faceUrl = avatar ?? user.avatar
      const [chatUser] = world.chat.as(user.imUserId).getUsersInfo([user.imUserId])
      if (chatUser) world.chat.changeUser({ ...chatUser, nickName, faceUrl })
      user.nickname = nickName
      user.avatar = faceUrl
      return respond(context)
    })
    .post('/appapi/logout', (context) => {
      world.sessions.delete(context.req.header('token')!)
      return respond(context)
    })
    .post('/appapi/appUser/trueDelete', async (context) => {
      const user = userOf(world, context)
      if ((await bodyOf(context)).mobile !== user.mobile) return refuse(context, '手机号与当前账号不一致')
      wechatAccounts.unbind(user)
      world.people.users.splice(world.people.users.indexOf(user), 1)
      for (const [token, owner] of world.sessions) if (owner === user) world.sessions.delete(token)
      return respond(context, null, { msg: '账号已注销' })
    })
    .post('/appapi/agentLogin/enableLogin', async (context) => {
      if ((await bodyOf(context)).code !== confirmationCode) return refuse(context, '验证码错误，请重新获取')
      userOf(world, context).enableLogin = true
      return respond(context)
    })
    .post('/appapi/agentLogin/cancelLogin', (context) => {
      userOf(world, context).enableLogin = false
      return respond(context)
    })
    .post('/appapi/appUser/isBindWechat', (context) => {
      const wechatId = wechatAccounts.accountOf(userOf(world, context))
      return respond(context, { isWxBind: wechatId !== undefined, wxNickname: wechatId && `微信用户${wechatId.slice(-4)}` })
    })
    .post('/appapi/appUser/wechatBind/:code', (context) => {
      const loginCode = context.req.param('code')
      const user = userOf(world, context)
      const wechatId = wechatAccounts.find({ loginCode })
      if (!wechatId) return refuse(context, '微信授权已失效，请重新授权')
      if ((wechatAccounts.ownerOf(wechatId) ?? user) !== user) return refuse(context, '该微信号已绑定其他账号')
      wechatAccounts.bind(wechatId, user)
      const { accessToken, accessTokenExpire } = wechatAccounts.createToken(wechatId, loginCode)
      return respond(context, { accessToken, accessTokenExpire: String(accessTokenExpire) })
    })
    .post('/appapi/appUser/wechatUnbind', (context) => {
      wechatAccounts.unbind(userOf(world, context))
      return respond(context)
    })
    .post('/appapi/bindMp/isBind', (context) => respond(context, remindedUserIds.has(userOf(world, context).userId)))
    .post('/appapi/bindMp/closeMsgPush', (context) => {
      remindedUserIds.delete(userOf(world, context).userId)
      return respond(context)
    })
    .post('/publicApi/simulated/miniProgram', async (context) => {
      const { path } = await bodyOf(context, { path: '参数错误' })
      remindedUserIds.add(new URLSearchParams(path.split('?')[1]).get('userId'))
      return respond(context)
    })
}
