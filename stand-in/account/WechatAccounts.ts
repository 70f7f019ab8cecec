import { util } from '../../app/platform/util'
import type { User } from '../people'

const tokenLifetimeSeconds = 30 * 86_400

/** Links WeChat accounts to users. The app sends the code of a WeChat login at first, and a token later. */
export class WechatAccounts {
  private readonly owners = new Map<string, User>()
  private readonly wechatIdsByToken = new Map<string, string>()
  private readonly usedCodes = new Set<string>()

  /** Returns the id of the WeChat account, or undefined if the code or token is no longer valid. */
  find({ loginCode, accessToken }: { loginCode?: string | null; accessToken?: string | null }): string | undefined {
    if (!loginCode) return this.wechatIdsByToken.get(accessToken ?? '')
    return this.usedCodes.has(loginCode) ? undefined : loginCode.split('.')[0]
  }

  ownerOf = (wechatId: string) => this.owners.get(wechatId)
  accountOf = (user: User) => [...this.owners].find(([, owner]) => owner === user)?.[0]

  bind(wechatId: string, user: User) {
    this.owners.set(wechatId, user)
  }

  unbind(user: User) {
    const wechatId = this.accountOf(user)
    if (!wechatId) return
    this.owners.delete(wechatId)
    for (const [token, id] of this.wechatIdsByToken) if (id === wechatId) this.wechatIdsByToken.delete(token)
  }

  /** Creates a token for later logins. The login code becomes invalid, because it works only once. */
  createToken(wechatId: string, loginCode?: string | null) {
    if (loginCode) this.usedCodes.add(loginCode)
    const accessToken = util.uuidV4()
    this.wechatIdsByToken.set(accessToken, wechatId)
    return { accessToken, accessTokenExpire: Math.floor(Date.now() / 1000) + tokenLifetimeSeconds }
  }
}
