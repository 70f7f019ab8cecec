import type { RouteTable } from '../../core/pages/navigator'
import { loadLoginPage } from './LoginPage'

export const loginRoutes = {
  '/login': loadLoginPage,
  '/phoneLogin': async () => (await import('./VerificationCodeLoginPage')).VerificationCodeLoginPage,
  '/wechatBindPhone': async () => (await import('./WechatBindPhonePage')).WechatBindPhonePage,
  '/modifyLoginPassWord': async () => (await import('./ModifyLoginPassWordPage')).ModifyLoginPassWordPage,
  '/changeEnvironment': async () => (await import('./ChangeEnvironmentPage')).ChangeEnvironmentPage,
} satisfies RouteTable
