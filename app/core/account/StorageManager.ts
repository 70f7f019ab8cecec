import { observable, observableRef } from 'mobx'
import { device } from '../../platform/device'
import { type StoredValue, store } from '../../platform/store'
import { AppInfoEntity, type CommonConfigEntity, DeviceInfoEntity } from '../../records/configuration'
import { readJson, writeJson } from '../../records/json'
import { PermissionListEntity } from '../../records/permissions'
import { UserLoginEntity } from '../../records/user'
import { accountStore, claimAccountStore } from './accountStore'
import { endLogin } from './loginSignal'

function readText(key: string) {
  return store.get(key) as string | null
}

/** Today without leading zeros, as the contract dates are stored. */
function today() {
  const now = new Date()
  return `${now.getFullYear()}-${now.getMonth() + 1}-${now.getDate()}`
}

/** Functions that load the stored value of each setting. */
const settingLoaders: ((session: Session) => void)[] = []

/** Stores a setting under this key, and loads it at the next start. Setting it to null keeps the stored value. */
function persisted<Value extends StoredValue | null>(key: string) {
  return (field: ClassAccessorDecoratorTarget<Session, Value>): ClassAccessorDecoratorResult<Session, Value> => ({
    init(initialValue) {
      settingLoaders.push((session) => field.set.call(session, (store.get(key) as Value) ?? initialValue))
      return initialValue
    },
    set(value) {
      field.set.call(this, value)
      if (value !== null) void store.set(key, value)
    },
  })
}

/**
 * The logged-in user, their permissions, and the settings of the phone. All can be read synchronously. Values that survive a
 * restart are stored on each change.
 */
class Session {
  @observableRef accessor userLoginEntity: UserLoginEntity | null = null
  @persisted('userAgreePrivacy') @observable accessor agreePrivacy: boolean | null = null
  @persisted('isFirstLaunch') @observable accessor isFirstLaunch: boolean | null = null
  @persisted('figureDialog') @observable accessor figureDialog: boolean | null = null
  @persisted('humanVideoDialog') @observable accessor humanVideoDialog: boolean | null = null
  @persisted('attractInvestmentShowMode') @observable accessor attractInvestmentShowMode = true
  /** 1 means that the user wants no chat notifications. No page sets this yet. */
  @persisted('closeImNotify') @observable accessor closeImNotify: number | null = null
  @persisted('customUuid') @observable accessor customUuid: string | null = null
  @persisted('wechatNickAccessToken') @observable accessor wechatAccessToken: string | null = null
  @persisted('wechatNickAccessTokenExpire') @observable accessor wechatAccessTokenExpire: number | null = null

  @observableRef accessor deviceInfoEntity: DeviceInfoEntity | null = null
  @observableRef accessor appInfoEntity: AppInfoEntity | null = null
  @observableRef accessor commonConfigEntity: CommonConfigEntity | null = null
  /** The user's permissions; null until they are loaded. */
  @observableRef accessor permissionListEntity: PermissionListEntity | null = null

  /** Whether the lawyers' marketplace is open, and the message to show while it is closed. */
  @observable accessor isUseLawMarket: boolean | null = null
  @observable accessor lawMarketHint: string | null = null
  @observable accessor isRecruited: boolean | null = null
  @observable accessor recruitedHint: string | null = null
  @observable accessor hasNewVersion = false

  @observable accessor imUnReadCount = 0
  /** Unread messages of the six shared customer-service accounts. */
  @observable accessor serviceUnReadCountChildIm = [0, 0, 0, 0, 0, 0]
  @observable accessor currentTabIndex = 0

  get childImUnReadCount() {
    return this.serviceUnReadCountChildIm.reduce((sum, count) => sum + count, 0)
  }

  /** Keys of everything the user may see; null until the permissions are loaded. */
  get permissionKeys(): string[] | null {
    return this.permissionListEntity?.visibleList?.flatMap(({ key }) => key || []) ?? null
  }

  get isLoggedIn() {
    return Boolean(this.userLoginEntity?.token)
  }

  /** Loads everything that earlier runs have stored. */
  async mustInit() {
    const { version, buildNumber } = await device.package()
    this.appInfoEntity = AppInfoEntity.create({ version, versionCode: buildNumber })
    await store.open()
    for (const loadSetting of settingLoaders) loadSetting(this)
    this.userLoginEntity = UserLoginEntity.fromJson(readJson(readText('userLoginEntity') ?? 'null'))
    this.permissionListEntity = PermissionListEntity.fromJson(readJson(readText('permissionList') ?? 'null'))
  }

  /** Also stores the permissions, so that the next start can use them at once. */
  async setPermissionList(permissions: PermissionListEntity) {
    this.permissionListEntity = permissions
    await store.set('permissionList', writeJson(PermissionListEntity.toJson(permissions)))
  }

  clearWechatToken() {
    this.wechatAccessToken = null
    this.wechatAccessTokenExpire = null
    void store.remove('wechatNickAccessToken')
    return store.remove('wechatNickAccessTokenExpire')
  }

  /** Logs a user in, or stores the changed data of the current one. */
  async setUserDetails(user: UserLoginEntity | null) {
    if (this.isLoggedIn && user?.userId !== this.userLoginEntity!.userId) endLogin()
    if (user) claimAccountStore(user.userId)
    this.userLoginEntity = user
    if (user?.customUuid) this.customUuid = user.customUuid
    this.wechatAccessToken = user?.accessToken ?? null
    this.wechatAccessTokenExpire = user?.accessTokenExpire ?? null
    if (user) await store.set('userLoginEntity', writeJson(UserLoginEntity.toJson(user)))
  }

  /** Changes some fields of the logged-in user and stores them. */
  async updateUser(values: Partial<UserLoginEntity>) {
    if (!this.userLoginEntity) return
    const user = { ...this.userLoginEntity, ...values }
    this.userLoginEntity = user
    await store.set('userLoginEntity', writeJson(UserLoginEntity.toJson(user)))
  }

  changeAuthStatus = () => this.updateUser({ autherizedStatus: '1' })

  /** Logs out on this phone. The chat logs out by itself, because it observes `userLoginEntity`. */
  clearUserDetails() {
    for (const key of ['userLoginEntity', 'permissionList', 'vipExpireAlterTime', 'closeImNotify']) void store.remove(key)
    void this.clearWechatToken()
    this.closeImNotify = null
    this.userLoginEntity = null
    this.commonConfigEntity = null
    this.permissionListEntity = null
    this.isUseLawMarket = null
    this.lawMarketHint = null
    this.isRecruited = null
    this.recruitedHint = null
    this.imUnReadCount = 0
    this.serviceUnReadCountChildIm = [0, 0, 0, 0, 0, 0]
    this.currentTabIndex = 0
    endLogin()
  }

  /** Reads the ids of this phone, which is allowed only after the user has accepted the privacy terms. */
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
