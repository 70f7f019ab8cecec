import { observable, observableRef } from 'mobx'
import shippedList from '../../assets/domain.json'
import { app } from '../../platform/app'
import { type HttpError, http } from '../../platform/http'
import { serverClock } from '../../platform/serverClock'
import { store } from '../../platform/store'
import { DynamicDomainEntity, type DynamicDomainResult } from '../../records/configuration'
import { readForRecords } from '../../records/json'
import { appHeaders } from './appHeaders'
import { BaseResponse } from './BaseResponse'

const listPath = '/publicApi/home/domainList'
const probePath = '/publicApi/home/temp'
const probeTimeoutMs = 2000
/** Twice the timeout of a probe, because the app's headers make the browser send a CORS preflight request first. */
const listTimeoutMs = 2 * probeTimeoutMs
const bizTypes = { api: 1, webPage: 2, chart: 4 }
const maxRetryDelayMs = 60_000

/** The current addresses of the back end, the web pages and the charts. */
class Domains {
  @observableRef accessor dynamicDomainEntity: DynamicDomainEntity | null = null
  @observableRef accessor apiDomain: DynamicDomainResult | null = null
  @observable accessor baseUrl = ''
  @observableRef accessor h5Domain: DynamicDomainResult | null = null
  @observableRef accessor chartDomain: DynamicDomainResult | null = null
  private pendingRun: Promise<void> | null = null
  /** How many searches in a row have found no address that responds. */
  private failedRounds = 0
  private isPausing = false

  /** An address that the user has set by hand. It is never replaced automatically. */
  private get manualAddress() {
    return store.get('baseURL') as string | null
  }

  private articleUrl(number: number) {
    return this.h5Domain?.domainUrl ? `${this.h5Domain.domainUrl}/article/${number}` : ''
  }
  get marketQuestionsUrl() {
    return this.articleUrl(580)
  }
  get marketFeesUrl() {
    return this.articleUrl(581)
  }
  get marketRulesUrl() {
    return this.articleUrl(582)
  }
  get userAgreementUrl() {
    return this.articleUrl(585)
  }
  get privacyPolicyUrl() {
    return this.articleUrl(584)
  }
  get voiceCloneNoticeUrl() {
    return this.articleUrl(587)
  }
  get rechargeNoticeUrl() {
    return this.articleUrl(588)
  }
  get paymentAgreementUrl() {
    return this.articleUrl(589)
  }

  private get ownOrigins() {
    const listedDomains = [this.h5Domain, this.chartDomain, ...(this.dynamicDomainEntity?.result ?? [])]
    return [this.baseUrl, ...listedDomains.map((entry) => entry?.domainUrl)].flatMap((address) => (address ? [originOf(address)] : []))
  }

  /** Whether the URL is on one of the company's own hosts. Only these receive the login token and other user data. */
  isCompanyUrl = (url: string): boolean => URL.canParse(url, location.origin) && this.ownOrigins.includes(originOf(url))

  /**
   * Returns a check for origins that may receive the user's login. Origins that are trusted now stay trusted, because a newer
   * list may lack the address of an open page. Only https and the app's own origin are allowed.
   */
  createOriginCheck() {
    const origins = this.ownOrigins
    return (origin: string) =>
      (origins.includes(origin) || this.isCompanyUrl(origin)) && (origin.startsWith('https://') || origin === location.origin)
  }

  /** Uses the built-in domain list until the back end's list is loaded. */
  loadShippedList() {
    this.isPausing = false
    this.applyList(DynamicDomainEntity.fromJson(shippedList))
    const [firstEntry] = this.dynamicDomainEntity?.result ?? []
    this.apiDomain = firstEntry ?? null
    this.baseUrl = this.manualAddress ?? firstEntry?.domainUrl ?? ''
  }

  private applyList(list: DynamicDomainEntity | null) {
    if (!list) return
    for (const entry of list.result ?? []) entry.domainUrl = normalizeAddress(entry.domainUrl)
    this.dynamicDomainEntity = list
    this.h5Domain = findLowestLevel(this.entries(bizTypes.webPage)) ?? this.h5Domain
    this.chartDomain = findLowestLevel(this.entries(bizTypes.chart)) ?? this.chartDomain
  }

  private entries(bizType: number) {
    return (this.dynamicDomainEntity?.result ?? []).filter((entry) => entry.bizType === bizType && entry.domainUrl)
  }

  /** Reloads the domain list and chooses an address. Concurrent calls share one run. */
  refresh(): Promise<void> {
    return this.shareRun(async () => {
      const { succeeded, isLost } = await this.readList()
      if (succeeded) await this.choose()
      else if (!isLost || !(await isAlive(this.baseUrl))) await this.switchAddress()
    })
  }

  /** Reports that an address has failed. If it is the current one, switches to the next one that responds. */
  reportFailure(baseUrl: string): Promise<void> {
    return this.shareRun(async () => {
      if (baseUrl === this.baseUrl) await this.switchAddress()
    })
  }

  /** Both the list and the chosen address can expire. */
  async refreshWhenExpired() {
    const isExpired = (time: number | null | undefined) => Boolean(time) && time! < serverClock.now
    if (isExpired(this.dynamicDomainEntity?.expireTime)) await this.refresh()
    if (isExpired(this.apiDomain?.expirationTime)) await this.reportFailure(this.baseUrl)
  }

  private shareRun(run: () => Promise<void>) {
    this.pendingRun ??= run().finally(() => {
      this.pendingRun = null
    })
    return this.pendingRun
  }

  private async switchAddress() {
    if (this.manualAddress) return
    for (const entry of this.entries(bizTypes.api)) if (entry.domainUrl === this.baseUrl) entry.invalid = true
    await this.choose()
  }

  /**
   * Chooses the responding address with the lowest level. The current address counts as responding, because the list was just
   * read from it. If none responds, retries with the built-in list after a growing delay.
   */
  private async choose() {
    if (this.manualAddress) return
    for (let candidate = this.nextCandidate(); candidate; candidate = this.nextCandidate()) {
      const address = candidate.domainUrl!
      const isNewAddress = address !== this.baseUrl
      if (!isNewAddress || (await this.isBackEndAt(address))) {
        this.apiDomain = candidate
        this.baseUrl = address
        this.failedRounds = 0
        this.isPausing = false
        if (isNewAddress) await this.readList()
        return
      }
      candidate.invalid = true
    }
    void this.retryLater()
  }

  /**
   * Whether a back end runs at this address. Any web server passes the probe, so the domain list is requested too. If that
   * request times out, the address still counts.
   */
  async isBackEndAt(address: string): Promise<boolean> {
    if (!(await isAlive(address))) return false
    const { code, isLost } = await requestList(address)
    return isLost || code !== null
  }

  /** Addresses without a level come last. */
  private nextCandidate() {
    const validEntries = this.entries(bizTypes.api).filter((entry) => !entry.invalid)
    return findLowestLevel(validEntries) ?? validEntries[0]
  }

  private async retryLater() {
    if (this.isPausing) return
    this.isPausing = true
    await pauseUntilOnline(Math.min(1000 * 2 ** this.failedRounds++, maxRetryDelayMs))
    if (!this.isPausing) return // an address has responded meanwhile
    this.loadShippedList()
    await this.refresh()
  }

  private async readList() {
    const response = await requestList(this.baseUrl, appHeaders())
    this.applyList(response.result)
    return response
  }
}
export const domains = new Domains()

const isAlive = async (address: string) => (await http.head(address + probePath, probeTimeoutMs)) === 200

/** Without `headers`, no user data is sent. If the response is not a back end's, its `code` is null. */
async function requestList(address: string, headers?: Record<string, string>) {
  const request = { method: 'GET', url: address + listPath, headers, timeoutMs: listTimeoutMs }
  const response = await http.send(request).catch((failure: HttpError) => failure.response)
  if (!response) return new BaseResponse<DynamicDomainEntity>({ isLost: true })
  try {
    return BaseResponse.fromJson(DynamicDomainEntity, readForRecords(response.text))
  } catch {
    return new BaseResponse<DynamicDomainEntity>()
  }
}

const originOf = (url: string) => new URL(url, location.origin).origin

/** Normalizes an address so that paths can be appended. "/" is the app's own origin. Returns null if it is invalid. */
function normalizeAddress(url: string | null) {
  return url && /^(https?:\/)?\//i.test(url) && URL.canParse(url, location.origin)
    ? new URL(url, location.origin).href.replace(/\/$/, '')
    : null
}

/** Of entries with the same level, the first one wins. */
function findLowestLevel(entries: DynamicDomainResult[]): DynamicDomainResult | undefined {
  return entries.filter((entry) => entry.level !== null).toSorted((a, b) => a.level! - b.level!)[0]
}

function pauseUntilOnline(pauseMs: number) {
  return new Promise<void>((resolve) => {
    const stopListening = app.onOnline((online) => online && finish())
    const timer = setTimeout(() => finish(), pauseMs)
    const finish = () => {
      stopListening()
      clearTimeout(timer)
      resolve()
    }
  })
}
