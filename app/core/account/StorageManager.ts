import { observable } from 'mobx'
import { device } from '../../platform/device'
import { store } from '../../platform/store'
import { AppInfoEntity, type CommonConfigEntity, DeviceInfoEntity } from '../../records/configuration'
import { readJson, writeJson } from '../../records/json'
import type { PermissionListEntity } from '../../records/permissions'
import { UserLoginEntity } from '../../records/user'
import { accountStore, keepFor } from './accountStore'
import { endLogin } from './presentLogin'

function textOf(key: string) {
  return store.get(key) as string | null
}

/** Today without leading zeros, as the contract dates are stored. */
function today() {
  const now = new Date()
  return `${now.getFullYear()}-${now.getMonth() + 1}-${now.getDate()}`
}

/** Who is logged in, what they may see, and what the phone remembers. Everything is read without waiting; a change is written at once. */
class Session {
  @observable accessor userLoginEntity: UserLoginEntity | null = null
  @observable accessor agreePrivacy: boolean | null = null
  @observable accessor isFirstLaunch: boolean | null = null
  @observable accessor figureDialog: boolean | null = null
  @observable accessor humanVideoDialog: boolean | null = null
  @observable accessor attractInvestmentShowMode = true
  /** 1 while the user has chat notifications switched off. */
  @observable accessor closeImNotify: number | null = null
  @observable accessor customUuid: string | null = null
  @observable accessor wechatAccessToken: string | null = null
  @observable accessor wechatAccessTokenExpire: number | null = null

  @observable accessor deviceInfoEntity: DeviceInfoEntity | null = null
  @observable accessor appInfoEntity: AppInfoEntity | null = null
  @observable accessor commonConfigEntity: CommonConfigEntity | null = null
  @observable accessor permissionListEntity: PermissionListEntity | null = null
  /** Keys of what the user may see; null until they have been read. */
  @observable accessor permissionKeys: string[] | null = null

  /** Whether the case-bill marketplace is open to the user, and what is said when it is not. */
  @observable accessor isUseLawMarket: boolean | null = null
  @observable accessor lawMarketHint: string | null = null
  @observable accessor isRecruited: boolean | null = null
  @observable accessor recruitedHint: string | null = null
  @observable accessor hasNewVersion = false

  @observable accessor imUnReadCount = 0
  /** Unread messages of the six service seats. */
  @observable accessor serviceUnReadCountChildIm = [0, 0, 0, 0, 0, 0]
  @observable accessor currentTabIndex = 0

  get childImUnReadCount() {
    return this.serviceUnReadCountChildIm.reduce((sum, count) => sum + count, 0)
  }

  get isLoggedIn() {
    return Boolean(this.userLoginEntity?.token)
  }

  /** Reads everything that outlived the last run. */
  async mustInit() {
    const { version, buildNumber } = await device.package()
    this.appInfoEntity = AppInfoEntity.create({ version, versionCode: buildNumber })
    await store.open()
    this.agreePrivacy = store.get('userAgreePrivacy') as boolean | null
    this.isFirstLaunch = store.get('isFirstLaunch') as boolean | null
    this.figureDialog = store.get('figureDialog') as boolean | null
    this.humanVideoDialog = store.get('humanVideoDialog') as boolean | null
    this.attractInvestmentShowMode = (store.get('attractInvestmentShowMode') ?? true) as boolean
    this.closeImNotify = store.get('closeImNotify') as number | null
    this.customUuid = textOf('customUuid')
    this.wechatAccessToken = textOf('wechatNickAccessToken')
    this.wechatAccessTokenExpire = store.get('wechatNickAccessTokenExpire') as number | null
    this.userLoginEntity = UserLoginEntity.fromJson(readJson(textOf('userLoginEntity') ?? 'null'))
    this.permissionKeys = JSON.parse(textOf('permissionKeys') ?? 'null')
  }

  /** They outlive the run, so that the next start shows the same tabs at once. */
  async setPermissionKeys(keys: string[]) {
    this.permissionKeys = keys
    await store.set('permissionKeys', JSON.stringify(keys))
  }

  setAgreePrivacy = () => this.keep('agreePrivacy', 'userAgreePrivacy', true)
  setFirstLaunch = () => this.keep('isFirstLaunch', 'isFirstLaunch', false)
  setFigureDialog = () => this.keep('figureDialog', 'figureDialog', true)
  setHumanVideoDialog = () => this.keep('humanVideoDialog', 'humanVideoDialog', true)
  setAttractInvestmentShowMode = (on: boolean) => this.keep('attractInvestmentShowMode', 'attractInvestmentShowMode', on)
  setCustomUuid = (uuid: string | null) => this.keep('customUuid', 'customUuid', uuid)
  setWechatAccessToken = (token: string | null) => this.keep('wechatAccessToken', 'wechatNickAccessToken', token)
  setWechatAccessTokenExpire = (seconds: number | null) => this.keep('wechatAccessTokenExpire', 'wechatNickAccessTokenExpire', seconds)

  setCloseImNotify(closed: 1 | null) {
    if (closed === null) void store.remove('closeImNotify')
    return this.keep('closeImNotify', 'closeImNotify', closed)
  }

  clearWechatToken() {
    this.wechatAccessToken = null
    this.wechatAccessTokenExpire = null
    void store.remove('wechatNickAccessToken')
    return store.remove('wechatNickAccessTokenExpire')
  }

  /** An empty value changes this run only; what is stored stays. */
  private async keep<Field extends keyof this & string>(field: Field, key: string, value: this[Field]) {
    this[field] = value
    if (value !== null) await store.set(key, value as string | boolean | number)
  }

  /** Also after a change to the stored user: it is written as it now stands. */
  async setUserDetails(user: UserLoginEntity | null) {
    if (this.isLoggedIn && user?.userId !== this.userLoginEntity!.userId) endLogin()
    if (user) keepFor(user.userId)
    this.userLoginEntity = user
    if (user?.customUuid) void this.setCustomUuid(user.customUuid)
    void this.setWechatAccessToken(user?.accessToken ?? null)
    void this.setWechatAccessTokenExpire(user?.accessTokenExpire ?? null)
    if (user) await store.set('userLoginEntity', writeJson(UserLoginEntity.toJson(user)))
  }

  /** Changes some fields of the logged-in user and stores them. */
  async updateUser(values: Partial<UserLoginEntity>) {
    if (!this.userLoginEntity) return
    Object.assign(this.userLoginEntity, values)
    await store.set('userLoginEntity', writeJson(UserLoginEntity.toJson(this.userLoginEntity)))
  }

  changeAuthStatus = () => this.updateUser({ autherizedStatus: '1' })

  /** Logs out on this phone. The chat session follows by itself, since it belongs to the user. */
  clearUserDetails() {
    for (const key of ['userLoginEntity', 'permissionKeys', 'vipExpireAlterTime', 'closeImNotify']) void store.remove(key)
    void this.clearWechatToken()
    this.closeImNotify = null
    this.userLoginEntity = null
    this.commonConfigEntity = null
    this.permissionListEntity = null
    this.permissionKeys = null
    this.isUseLawMarket = null
    this.lawMarketHint = null
    this.isRecruited = null
    this.recruitedHint = null
    this.imUnReadCount = 0
    this.serviceUnReadCountChildIm = [0, 0, 0, 0, 0, 0]
    this.currentTabIndex = 0
    endLogin()
  }

  /** Only after the privacy agreement: reads what identifies this phone. */
  async userAgreeAfterInit() {
    await device.register()
    const [androidId, imei, oaid, userAgent, facts] = await Promise.all([
      device.androidId(),
      device.imei(),
      device.oaid(),
      device.userAgent(),
      device.facts(),
    ])
    this.deviceInfoEntity = DeviceInfoEntity.create({
      imei: oaid || imei || androidId || userAgent || facts.buildId,
      deviceImei: imei,
      deviceBrand: facts.brand,
      vendor: facts.manufacturer,
      systemModel: facts.model,
      systemVersion: facts.release,
    })
  }

  private contractViewDates(): Record<string, string> {
    return JSON.parse((accountStore.get('contract_view_date_list') as string | null) ?? '{}')
  }
  saveContractViewDate = (groupId: string) =>
    accountStore.set('contract_view_date_list', JSON.stringify({ ...this.contractViewDates(), [groupId]: today() }))
  hasUserViewedContractToday = (groupId: string) => this.contractViewDates()[groupId] === today()
}
export const StorageManager = new Session()
