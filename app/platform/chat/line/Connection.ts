import { serverClock } from '../../serverClock'
import { type ChatAnswer, ChatCode, failure, isReached, notLoggedIn, success } from '../protocol/answer'
import { type AppFrame, type Call, type EventFrame, frameIn, packetOf, type ServiceFrame } from '../protocol/frames'
import type { User } from '../protocol/records'
import type { ServiceCalls } from '../protocol/serviceCalls'
import type { Link, Transport } from '../protocol/transport'
import { Gate } from './Gate'

interface ConnectionHandlers {
  connecting(): void
  /** Unless it is `resumed`, the service could not hand in what has happened since the last connection. */
  connected(self: User, resumed: boolean): void
  connectFailed(code: number, desc: string): void
  /** The service has ended the session; nothing more is tried until the next login. */
  ended(code: number, desc: string): void
  event(frame: EventFrame): void
}

const nothing = () => {}
/** For a line whose ups and downs nobody follows. */
export const unheard: ConnectionHandlers = {
  connecting: nothing,
  connected: nothing,
  connectFailed: nothing,
  ended: nothing,
  event: nothing,
}

interface Patience {
  /** How long the call may wait, a short break of the connection included. */
  patienceMs?: number
  /** The call gives up as soon as no service is found. */
  isBrief?: boolean
  /** The call waits for as long as the connection lasts that carries it, and not beyond. */
  endsWithLink?: boolean
}

interface WaitingCall extends Call, Patience {
  settle(answer: ChatAnswer<any>): void
}

const ordinaryPatienceMs = 15_000
const watchMs = 1_000
const longestPauseMs = 20_000
/** Between attempts while somebody waits for an answer. */
const shortPauseMs = 2_000
/** After so long without a word the service is asked for one. */
const longestQuietMs = 15_000
const longestSilenceMs = 30_000

const disconnected = <T>() => failure<T>(ChatCode.disconnected, '网络连接已断开')

/**
 * One account's line to the service. It comes back by itself after a break, sends again what was not answered,
 * and takes each event once: the service keeps both the answers and the events until they have arrived.
 */
export class Connection {
  private account: { userID: string; userSig: string } | null = null
  /** What the service knows this phone by. It outlives the connections, and may outlive the run. */
  session: { userID: string; id: string; seen: number } | null = null
  private link: Link | null = null
  /** Open while the service is there, as far as is known. */
  readonly there = new Gate()
  /** The last attempt has found no service. */
  isLost = false
  private isResting = false
  private readonly waiting = new Map<number, WaitingCall>()
  /** The session knows each call by its number, also from earlier connections and runs. */
  private lastCall = Date.now()
  private enter: ((answer: ChatAnswer) => void) | null = null
  private failures = 0
  /** Until then somebody waits for the service. */
  private soughtUntil = 0
  /** How long the service may owe an answer. It grows while the line is slow rather than dead. */
  private silenceMs: number
  private readonly leastSilenceMs: number
  private retry: ReturnType<typeof setTimeout> | undefined
  private watch: ReturnType<typeof setInterval> | undefined
  private heardAt = 0
  /** Since when the service owes an answer; 0 when it owes none. */
  private owedSince = 0

  constructor(
    private readonly transport: Transport,
    private readonly on: ConnectionHandlers,
    private readonly purpose: 'chat' | 'files' = 'chat',
  ) {
    this.leastSilenceMs = purpose === 'chat' ? 4_000 : longestSilenceMs
    this.silenceMs = this.leastSilenceMs
  }

  get isReady() {
    return this.there.isOpen
  }

  /** Nothing gets through for now. */
  get isAway() {
    return this.isLost || !this.account
  }

  /** Who is logged in. */
  get userID() {
    return this.account && this.session && !this.enter ? this.account.userID : ''
  }

  /** One that finds no service fails in time, but the account enters as soon as there is one. */
  login(userID: string, userSig: string): Promise<ChatAnswer> {
    if (this.session?.userID !== userID) this.logout()
    this.hangUp()
    this.enter?.(notLoggedIn())
    this.account = { userID, userSig }
    return new Promise((resolve) => {
      const timer = setTimeout(() => this.enter?.(disconnected()), ordinaryPatienceMs)
      this.enter = (answer) => {
        clearTimeout(timer)
        this.enter = null
        resolve(answer)
      }
      this.open()
    })
  }

  logout() {
    if (this.isReady) this.send({ leave: true })
    this.account = null
    this.hangUp()
    this.enter?.(notLoggedIn())
    this.forget()
  }

  /** Logs out. Another connection takes one last word to the service, as soon as there is a line. */
  logoutWith<Name extends keyof ServiceCalls>(call: Name, values: Parameters<ServiceCalls[Name]>): Connection {
    const other = new Connection(this.transport, unheard)
    // Without a session it would be a new login, which throws out the user's other device.
    if (this.account && this.session) void other.sayFor(this, call, values)
    this.logout()
    return other
  }

  /** Until it goes on, nothing is sent and nothing heard, whoever wakes it or logs the account in. */
  rest() {
    this.isResting = true
    this.hangUp()
  }

  goOn() {
    this.isResting = false
    this.wake(false)
  }

  /** Waits through a short break, then fails. */
  call<Name extends keyof ServiceCalls>(
    call: Name,
    values: Parameters<ServiceCalls[Name]>,
    patience: Patience = {},
  ): Promise<ChatAnswer<ReturnType<ServiceCalls[Name]>>> {
    if (!this.account && !this.session) return Promise.resolve(notLoggedIn())
    if (patience.endsWithLink && !this.isReady) return Promise.resolve(disconnected())
    const id = ++this.lastCall
    return new Promise((resolve) => {
      const giveUp = () => waiting.settle(failure(ChatCode.timeout, '请求超时，请检查网络'))
      const timer = patience.endsWithLink ? undefined : setTimeout(giveUp, patience.patienceMs ?? ordinaryPatienceMs)
      const waiting: WaitingCall = {
        ...patience,
        id,
        call,
        values,
        settle: (answer) => {
          clearTimeout(timer)
          this.waiting.delete(id)
          resolve(answer)
        },
      }
      this.waiting.set(id, waiting)
      if (this.isReady) this.sendCall(waiting)
      else this.seek()
    })
  }

  /** Somebody waits for the service: it is looked for at once, and often for a while. */
  seek() {
    const isSought = Date.now() < this.soughtUntil
    this.soughtUntil = Date.now() + ordinaryPatienceMs
    if (!isSought && this.account && !this.link) this.openAfter(0)
  }

  /** The user is back: makes sure of the connection now. After a change of network the old one is dead, whatever it says. */
  wake(isNewNetwork: boolean) {
    if (!this.account) return
    this.failures = 0
    if (this.isReady && !isNewNetwork) return void this.askForTime()
    this.hangUp()
    this.open()
  }

  private async sayFor<Name extends keyof ServiceCalls>(
    { account, session }: Connection,
    call: Name,
    values: Parameters<ServiceCalls[Name]>,
  ) {
    this.account = account
    this.session = session
    this.open()
    do await this.there.opened
    while (!isReached(await this.call(call, values, { endsWithLink: true })))
    this.logout()
  }

  private open() {
    clearTimeout(this.retry)
    if (this.isResting) return
    this.on.connecting()
    this.owedSince = Date.now()
    const link = this.transport({
      opened: () => {
        if (this.link !== link) return
        const session = this.session ? { session: this.session.id, seen: this.session.seen } : {}
        this.send({ knock: { ...this.account!, ...session, purpose: this.purpose } })
      },
      received: (packet) => {
        if (this.link === link) this.receive(frameIn(packet))
      },
      closed: () => {
        if (this.link === link) this.lose()
      },
    })
    this.link = link
    clearInterval(this.watch)
    this.watch = setInterval(() => this.lookAfter(), watchMs)
  }

  private hangUp() {
    clearTimeout(this.retry)
    clearInterval(this.watch)
    const link = this.link
    this.link = null
    this.there.close()
    link?.close()
    this.giveUp(({ endsWithLink }) => endsWithLink)
  }

  private lose() {
    const wasReady = this.isReady
    this.hangUp()
    if (!wasReady) {
      this.isLost = true
      this.giveUp(({ isBrief }) => isBrief)
      this.on.connectFailed(ChatCode.disconnected, disconnected().desc)
    }
    const isSought = this.waiting.size > 0 || Date.now() < this.soughtUntil
    const pause = Math.min(isSought ? shortPauseMs : longestPauseMs, 300 * 2 ** this.failures++)
    this.openAfter(pause * (0.8 + Math.random() * 0.4))
  }

  private giveUp(isHopeless: (call: WaitingCall) => boolean | undefined) {
    for (const waiting of [...this.waiting.values()]) if (isHopeless(waiting)) waiting.settle(disconnected())
  }

  private openAfter(ms: number) {
    clearTimeout(this.retry)
    this.retry = setTimeout(() => this.open(), ms)
  }

  private forget() {
    this.session = null
    for (const { settle } of [...this.waiting.values()]) settle(notLoggedIn())
  }

  private receive(frame: ServiceFrame) {
    this.heardAt = Date.now()
    const tookMs = this.heardAt - this.owedSince
    // An answer that took longer says nothing of the line: the page slept meanwhile.
    const isFair = this.owedSince > 0 && tookMs <= this.silenceMs
    if ('event' in frame) this.take(frame)
    else if ('id' in frame) this.waiting.get(frame.id)?.settle({ code: frame.code, desc: frame.desc, data: frame.data })
    else if ('welcome' in frame) this.begin(frame.welcome)
    else this.end(frame.refused.code, frame.refused.desc)
    this.owedSince = this.waiting.size ? this.heardAt : 0
    // A quick one, as the welcome is, says nothing of a large one that is still owed.
    const leastMs = this.owedSince ? this.silenceMs : this.leastSilenceMs
    if (isFair) this.silenceMs = Math.min(Math.max(leastMs, 2 * tookMs), longestSilenceMs)
  }

  private take(frame: EventFrame) {
    if (frame.event <= this.session!.seen) return
    this.session!.seen = frame.event
    this.on.event(frame)
  }

  private begin({ session, resumed, self }: { session: string; resumed: boolean; self: User }) {
    if (!resumed) this.session = { userID: self.userID, id: session, seen: 0 }
    this.isLost = false
    this.failures = this.soughtUntil = 0
    for (const waiting of this.waiting.values()) this.sendCall(waiting)
    this.there.open()
    this.enter?.(success(undefined))
    this.on.connected(self, resumed)
    void this.askForTime()
  }

  /** A signature can be renewed: then the same session goes on, and with it the calls that wait. */
  private end(code: number, desc: string) {
    const mayGoOn = code === ChatCode.signatureExpired || code === ChatCode.signatureWrong
    this.account = null
    this.hangUp()
    if (!mayGoOn) this.forget()
    if (this.enter) this.enter(failure(code, desc))
    else this.on.ended(code, desc)
  }

  private sendCall({ id, call, values }: Call) {
    const [oldest = id] = this.waiting.keys()
    this.owedSince ||= Date.now()
    this.send({ id, call, values, seen: this.session!.seen, settled: oldest })
  }

  private send(frame: AppFrame) {
    this.link!.send(packetOf(frame))
  }

  /** A phone's connection may be dead without having closed. When nothing is heard for long, it has to answer a question. */
  private lookAfter() {
    const now = Date.now()
    if (this.owedSince) {
      if (now - this.owedSince > this.silenceMs) this.loseInSilence()
    } else if (now - this.heardAt > longestQuietMs) void this.askForTime()
  }

  private loseInSilence() {
    this.silenceMs = Math.min(2 * this.silenceMs, longestSilenceMs)
    this.lose()
  }

  /** Any question would do for a sign of life. */
  private async askForTime() {
    const askedAt = Date.now()
    const { data } = await this.call('getServerTime', [])
    if (data) serverClock.set(data, askedAt)
  }
}
