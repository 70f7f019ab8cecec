import type { RouteTable } from '../../core/navigator'

export const loginRoutes: RouteTable = {
  '/login': async () => (await import('./PassWdLoginPage')).PassWdLoginPage,
  '/phoneLogin': async () => (await import('./VerificationCodeLoginPage')).VerificationCodeLoginPage,
  '/wechatBindPhone': async () => (await import('./WechatBindPhonePage')).WechatBindPhonePage,
  '/modifyLoginPassWord': async () => (await import('./ModifyLoginPassWordPage')).ModifyLoginPassWordPage,
  '/changeEnvironment': async () => (await import('./ChangeEnvironmentPage')).ChangeEnvironmentPage,
}
