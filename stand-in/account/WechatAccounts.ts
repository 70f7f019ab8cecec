import { util } from '../../app/platform/util'
import type { User } from '../people'

const tokenLastsSeconds = 30 * 86_400

/** Which WeChat account belongs to which user. The app knows a WeChat account by the code of a login, and then by a token. */
export class WechatAccounts {
  private readonly owners = new Map<string, User>()
  private readonly tokens = new Map<string, string>()
  private readonly usedCodes = new Set<string>()

  /** The WeChat account behind a code or a token; nothing when neither counts any more. */
  find({ loginCode, accessToken }: { loginCode?: string | null; accessToken?: string | null }): string | undefined {
    if (!loginCode) return this.tokens.get(accessToken ?? '')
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
    for (const [token, id] of this.tokens) if (id === wechatId) this.tokens.delete(token)
  }

  /** Each code is good for one login. The token that it is changed for serves for the next ones. */
  giveToken(wechatId: string, loginCode?: string | null) {
    if (loginCode) this.usedCodes.add(loginCode)
    const accessToken = util.uuidV4()
    this.tokens.set(accessToken, wechatId)
    return { accessToken, accessTokenExpire: Math.floor(Date.now() / 1000) + tokenLastsSeconds }
  }
}
