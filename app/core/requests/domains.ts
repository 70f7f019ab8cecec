import { observable, observableRef } from 'mobx'
import shippedList from '../../assets/domain.json'
import { app } from '../../platform/app'
import { type HttpFailure, http } from '../../platform/http'
import { serverClock } from '../../platform/serverClock'
import { store } from '../../platform/store'
import { DynamicDomainEntity, type DynamicDomainResult } from '../../records/configuration'
import { readForRecords } from '../../records/json'
import { appHeaders } from './appHeaders'
import { BaseResponse } from './BaseResponse'

const listPath = '/publicApi/home/domainList'
const probePath = '/publicApi/home/temp'
const answerWithinMs = 2000
/** Before it sends the app's headers to another host, the browser asks there whether it may. */
const listWithinMs = 2 * answerWithinMs
const bizTypes = { api: 1, webPage: 2, chart: 4 }
const longestPauseMs = 60_000

/** Under which addresses the back end, the web pages and the charts are reached now. */
class Domains {
  @observableRef accessor dynamicDomainEntity: DynamicDomainEntity | null = null
  @observableRef accessor apiDomain: DynamicDomainResult | null = null
  @observable accessor baseUrl = ''
  @observableRef accessor h5Domain: DynamicDomainResult | null = null
  @observableRef accessor chartDomain: DynamicDomainResult | null = null
  private choosing: Promise<void> | null = null
  /** Rounds in which no address answered, since one did. */
  private emptyRounds = 0
  private isPausing = false

  /** The environment that the user chose by hand; no choice of ours touches it. */
  private get chosenByHand() {
    return store.get('baseURL') as string | null
  }

  private article(number: number) {
    return this.h5Domain?.domainUrl ? `${this.h5Domain.domainUrl}/article/${number}` : ''
  }
  get marketQuestionsUrl() {
    return this.article(580)
  }
  get marketFeesUrl() {
    return this.article(581)
  }
  get marketRulesUrl() {
    return this.article(582)
  }
  get userAgreementUrl() {
    return this.article(585)
  }
  get privacyPolicyUrl() {
    return this.article(584)
  }
  get voiceCloneNoticeUrl() {
    return this.article(587)
  }
  get rechargeNoticeUrl() {
    return this.article(588)
  }
  get paymentAgreementUrl() {
    return this.article(589)
  }

  private get ownOrigins() {
    const known = [this.h5Domain, this.chartDomain, ...(this.dynamicDomainEntity?.result ?? [])]
    return [this.baseUrl, ...known.map((entry) => entry?.domainUrl)].flatMap((address) => (address ? [originOf(address)] : []))
  }

  /** Only these hosts get the login token and whatever else names the user. */
  isOwn = (url: string): boolean => URL.canParse(url, location.origin) && this.ownOrigins.includes(originOf(url))

  /**
   * Which pages may know the user's login, for as long as those last that open now: a newer list may leave out the address of
   * one that stands open. It takes a safe connection, or the address that the app itself came from.
   */
  trustedFromNow() {
    const origins = this.ownOrigins
    return (origin: string) =>
      (origins.includes(origin) || this.isOwn(origin)) && (origin.startsWith('https://') || origin === location.origin)
  }

  /** The list that came with the app, until the back end has given its own. */
  loadShippedList() {
    this.isPausing = false
    this.takeList(DynamicDomainEntity.fromJson(shippedList))
    const [first] = this.dynamicDomainEntity?.result ?? []
    this.apiDomain = first ?? null
    this.baseUrl = this.chosenByHand ?? first?.domainUrl ?? ''
  }

  private takeList(list: DynamicDomainEntity | null) {
    if (!list) return
    for (const entry of list.result ?? []) entry.domainUrl = baseAddress(entry.domainUrl)
    this.dynamicDomainEntity = list
    this.h5Domain = lowest(this.entries(bizTypes.webPage)) ?? this.h5Domain
    this.chartDomain = lowest(this.entries(bizTypes.chart)) ?? this.chartDomain
  }

  private entries(bizType: number) {
    return (this.dynamicDomainEntity?.result ?? []).filter((entry) => entry.bizType === bizType && entry.domainUrl)
  }

  /** Reads the list anew and chooses from it. Whoever asks meanwhile waits for the same choice. */
  refresh(): Promise<void> {
    return this.once(async () => {
      const { succeeded, isLost } = await this.readList()
      if (succeeded) await this.choose()
      else if (!isLost || !(await isAlive(this.baseUrl))) await this.leave()
    })
  }

  /** The present address has failed: moves to the next one that answers. */
  fail(baseUrl: string): Promise<void> {
    return this.once(async () => {
      if (baseUrl === this.baseUrl) await this.leave()
    })
  }

  /** Both the list and the chosen address can have an end date. */
  async refreshWhenExpired() {
    const isOver = (time: number | null | undefined) => Boolean(time) && time! < serverClock.now
    if (isOver(this.dynamicDomainEntity?.expireTime)) await this.refresh()
    if (isOver(this.apiDomain?.expirationTime)) await this.fail(this.baseUrl)
  }

  private once(choice: () => Promise<void>) {
    this.choosing ??= choice().finally(() => {
      this.choosing = null
    })
    return this.choosing
  }

  private async leave() {
    if (this.chosenByHand) return
    for (const entry of this.entries(bizTypes.api)) if (entry.domainUrl === this.baseUrl) entry.invalid = true
    await this.choose()
  }

  /** The lowest level that answers, as the present one has just done. When none does, the shipped list is tried again after a pause that grows. */
  private async choose() {
    if (this.chosenByHand) return
    for (let next = this.nextCandidate(); next; next = this.nextCandidate()) {
      const address = next.domainUrl!
      const moved = address !== this.baseUrl
      if (!moved || (await this.answers(address))) {
        this.apiDomain = next
        this.baseUrl = address
        this.emptyRounds = 0
        this.isPausing = false
        if (moved) await this.readList()
        return
      }
      next.invalid = true
    }
    void this.tryAgainLater()
  }

  /** Any web server can give a sign of life. One that has something else than a list is no back end; one that is slow with it may be. */
  async answers(address: string): Promise<boolean> {
    if (!(await isAlive(address))) return false
    const { code, isLost } = await askForList(address)
    return isLost || code !== null
  }

  /** An address without a level is the last resort. */
  private nextCandidate() {
    const open = this.entries(bizTypes.api).filter((entry) => !entry.invalid)
    return lowest(open) ?? open[0]
  }

  private async tryAgainLater() {
    if (this.isPausing) return
    this.isPausing = true
    await pauseUntilOnline(Math.min(1000 * 2 ** this.emptyRounds++, longestPauseMs))
    if (!this.isPausing) return // an address has answered meanwhile
    this.loadShippedList()
    await this.refresh()
  }

  private async readList() {
    const response = await askForList(this.baseUrl, appHeaders())
    this.takeList(response.result)
    return response
  }
}
export const domains = new Domains()

const isAlive = async (address: string) => (await http.head(address + probePath, answerWithinMs)) === 200

/** Without headers the address learns nothing of the user. What no back end would answer is a response without a code. */
async function askForList(address: string, headers?: Record<string, string>) {
  const request = { method: 'GET', url: address + listPath, headers, timeoutMs: listWithinMs }
  const answer = await http.send(request).catch((failure: HttpFailure) => failure.answer)
  if (!answer) return new BaseResponse<DynamicDomainEntity>({ isLost: true })
  try {
    return BaseResponse.fromJson(DynamicDomainEntity, readForRecords(answer.text))
  } catch {
    return new BaseResponse<DynamicDomainEntity>()
  }
}

const originOf = (url: string) => new URL(url, location.origin).origin

/** What paths are appended to; null for what is no address. "/" is where the app itself lies. */
function baseAddress(url: string | null) {
  return url && /^(https?:\/)?\//i.test(url) && URL.canParse(url, location.origin)
    ? new URL(url, location.origin).href.replace(/\/$/, '')
    : null
}

/** Of equal levels the first in the list. */
function lowest(entries: DynamicDomainResult[]): DynamicDomainResult | undefined {
  return entries.filter((entry) => entry.level !== null).toSorted((one, other) => one.level! - other.level!)[0]
}

function pauseUntilOnline(pauseMs: number) {
  return new Promise<void>((resolve) => {
    const stopListening = app.onOnline((online) => online && done())
    const timer = setTimeout(() => done(), pauseMs)
    const done = () => {
      stopListening()
      clearTimeout(timer)
      resolve()
    }
  })
}
