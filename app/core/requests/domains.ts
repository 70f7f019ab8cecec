import { observable, observableRef } from 'mobx'
import shippedList from '../../assets/domain.json'
import { app } from '../../platform/app'
import { http } from '../../platform/http'
import { store } from '../../platform/store'
import { DynamicDomainEntity, type DynamicDomainResult } from '../../records/configuration'
import { readForRecords } from '../../records/json'
import { appHeaders } from './appHeaders'
import { BaseResponse } from './BaseResponse'

const listPath = '/publicApi/home/domainList'
const probePath = '/publicApi/home/temp'
const answerWithinMs = 2000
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

  /** Only these hosts get the login token and whatever else names the user. */
  isOwn(url: string): boolean {
    const known = [this.h5Domain, this.chartDomain, ...(this.dynamicDomainEntity?.result ?? [])]
    const own = [this.baseUrl, ...known.map((entry) => entry?.domainUrl)]
    return URL.canParse(url, location.origin) && own.some((address) => address && isSameOrigin(address, url))
  }

  /** Such pages may know the user's login, but only over a safe connection or from the address that the app itself came from. */
  isTrusted = (origin: string): boolean => this.isOwn(origin) && (origin.startsWith('https://') || origin === location.origin)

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
      if (await this.readList(this.baseUrl)) await this.choose()
      else await this.leave()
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
    const isOver = (time: number | null | undefined) => Boolean(time) && time! < Date.now()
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

  /** The lowest level that answers. When none does, the shipped list is tried again after a pause that grows. */
  private async choose() {
    if (this.chosenByHand) return
    for (let next = this.nextCandidate(); next; next = this.nextCandidate()) {
      const address = next.domainUrl!
      if (await this.answers(address)) {
        const moved = address !== this.baseUrl
        this.apiDomain = next
        this.baseUrl = address
        this.emptyRounds = 0
        this.isPausing = false
        if (moved) await this.readList(address)
        return
      }
      next.invalid = true
    }
    void this.tryAgainLater()
  }

  async answers(address: string): Promise<boolean> {
    return (await http.head(address + probePath, answerWithinMs)) === 200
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

  private async readList(address: string): Promise<boolean> {
    try {
      const { text } = await http.send({ method: 'GET', url: address + listPath, headers: appHeaders(), timeoutMs: answerWithinMs })
      const response = BaseResponse.fromJson(DynamicDomainEntity, readForRecords(text))
      this.takeList(response.result)
      return response.succeeded
    } catch {
      return false
    }
  }
}
export const domains = new Domains()

function isSameOrigin(one: string, other: string) {
  return new URL(one, location.origin).origin === new URL(other, location.origin).origin
}

/** What paths are appended to; null for what is no address. */
function baseAddress(url: string | null) {
  return url && URL.canParse(url, location.origin) ? new URL(url, location.origin).href.replace(/\/$/, '') : null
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
