import { observable } from 'mobx'
import shippedList from '../assets/domain.json'
import { app } from '../platform/app'
import { http } from '../platform/http'
import { store } from '../platform/store'
import { DynamicDomainEntity, type DynamicDomainResult } from '../records/configuration'
import { readJson } from '../records/json'
import { appHeaders } from './appHeaders'
import { BaseResponse } from './BaseResponse'

const listPath = '/publicApi/home/domainList'
const probePath = '/publicApi/home/temp'
const answerWithinMs = 2000
const bizTypes = { api: 1, webPage: 2, chart: 4 }
const longestPauseMs = 60_000

/** Under which addresses the back end, the web pages and the charts are reached now. */
class Domains {
  @observable accessor dynamicDomainEntity: DynamicDomainEntity | null = null
  @observable accessor apiDomain: DynamicDomainResult | null = null
  @observable accessor baseUrl = ''
  @observable accessor h5Domain: DynamicDomainResult | null = null
  @observable accessor chartDomain: DynamicDomainResult | null = null
  private choosing: Promise<void> | null = null
  private emptyRounds = 0
  private isPausing = false

  /** The environment that the user chose by hand; no choice of ours touches it. */
  private get chosenByHand() {
    return store.get('baseURL') as string | null
  }

  private article(number: number) {
    return this.h5Domain?.domainUrl ? `${this.h5Domain.domainUrl}/article/${number}` : ''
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
    const own = [this.baseUrl, ...(this.dynamicDomainEntity?.result ?? []).map((entry) => entry.domainUrl)]
    const origin = originOf(url)
    return origin !== null && own.some((address) => address && originOf(address) === origin)
  }

  /** The list that came with the app, until the back end has given its own. */
  loadShippedList() {
    this.takeList(DynamicDomainEntity.fromJson(shippedList))
    const [first] = this.dynamicDomainEntity?.result ?? []
    this.apiDomain = first ?? null
    this.baseUrl = this.chosenByHand ?? first?.domainUrl ?? ''
  }

  private takeList(list: DynamicDomainEntity | null) {
    if (!list) return
    for (const entry of list.result ?? []) {
      if (entry.domainUrl) entry.domainUrl = new URL(entry.domainUrl, location.origin).href.replace(/\/$/, '')
    }
    this.dynamicDomainEntity = list
    this.h5Domain = lowest(this.entries(bizTypes.webPage)) ?? this.h5Domain
    this.chartDomain = lowest(this.entries(bizTypes.chart)) ?? this.chartDomain
  }

  private entries(bizType: number) {
    return (this.dynamicDomainEntity?.result ?? []).filter((entry) => entry.bizType === bizType)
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

  private nextCandidate() {
    return lowest(this.entries(bizTypes.api).filter((entry) => entry.domainUrl && !entry.invalid))
  }

  private async tryAgainLater() {
    if (this.isPausing) return
    this.isPausing = true
    await pauseUntilOnline(Math.min(1000 * 2 ** this.emptyRounds++, longestPauseMs))
    this.isPausing = false
    this.loadShippedList()
    await this.refresh()
  }

  private async readList(address: string): Promise<boolean> {
    try {
      const { text } = await http.send({ method: 'GET', url: address + listPath, headers: appHeaders(), timeoutMs: answerWithinMs })
      const response = BaseResponse.fromJson(DynamicDomainEntity, readJson(text))
      this.takeList(response.result)
      return response.succeeded
    } catch {
      return false
    }
  }
}
export const domains = new Domains()

function originOf(url: string) {
  return URL.canParse(url, location.origin) ? new URL(url, location.origin).origin : null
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
