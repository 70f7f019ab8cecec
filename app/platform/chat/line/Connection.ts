import { serverClock } from '../../serverClock'
import { wait } from '../../wait'
import { type AppFrame, type Call, decodeFrame, type EventFrame, encodeFrame, type ServiceFrame } from '../protocol/frames'
import type { User } from '../protocol/records'
import { ChatCode, type ChatResponse, failure, isFromService, notLoggedIn, success } from '../protocol/response'
import type { ServiceCalls } from '../protocol/serviceCalls'
import type { PacketConnection, Transport } from '../protocol/transport'
import { Gate } from './Gate'

interface ConnectionHandlers {
  connecting(): void
  /** If not `resumed`, events since the last connection were lost. */
  connected(self: User, resumed: boolean): void
  connectFailed(code: number, desc: string): void
  /** The service has ended the session. There is no reconnect until the next login. */
  ended(code: number, desc: string): void
  event(frame: EventFrame): void
}

const noop = () => {}
/** For connections whose events are not needed, such as those for uploads. */
export const noopHandlers: ConnectionHandlers = {
  connecting: noop,
  connected: noop,
  connectFailed: noop,
  ended: noop,
  event: noop,
}

interface CallOptions {
  /** Includes the time for a reconnect. */
  timeoutMs?: number
  /** Fails as soon as an attempt to connect fails, without waiting for the timeout. */
  failsOffline?: boolean
  /** Has no timeout, but fails when the connection closes, and at once while there is none. */
  failsOnDisconnect?: boolean
}

interface PendingCall extends Call, CallOptions {
  settle(response: ChatResponse<any>): void
}

const defaultTimeoutMs = 15_000
const checkIntervalMs = 1_000
const maxRetryDelayMs = 20_000
/** Applies while a caller is waiting for a response. */
const maxUrgentRetryDelayMs = 2_000
/** After this time without any frame from the service, a ping is sent. */
const maxIdleMs = 15_000
const maxResponseTimeoutMs = 30_000

/** Whether a call changes nothing. */
const isReading = ({ call }: Call) => /^(get|find|search)/.test(call)

const disconnectedFailure = <T>() => failure<T>(ChatCode.disconnected, '网络连接已断开')

/**
 * One account's connection to the service. It reconnects by itself, and then repeats calls that have no response yet. The service
 * keeps responses and events until they are acknowledged, so that each change is made once and each event arrives once.
 */
export class Connection {
  private account: { userID: string; userSig: string } | null = null
  /** The user of the last login. The session and the pending calls are theirs, even before the first connection. */
  private lastUserID = ''
  /** Identifies this phone to the service after a reconnect, and may come from an earlier run of the app. */
  session: { id: string; seen: number } | null = null
  private link: PacketConnection | null = null
  /** Open while connected and logged in. */
  readonly readyGate = new Gate()
  /** The last attempt to connect has failed. */
  hasFailedToConnect = false
  private isPaused = false
  private readonly pendingCalls = new Map<number, PendingCall>()
  /** Starts at the current time, because ids must be unique in a session, which can outlast this run of the app. */
  private lastCallID = Date.now()
  private finishLogin: ((response: ChatResponse) => void) | null = null
  private failedAttempts = 0
  /** Until this time, reconnect with short delays, because a caller is waiting. */
  private urgentUntil = 0
  /** How long a response may take before the connection counts as dead. Adapts to slow networks. */
  private responseTimeoutMs: number
  private readonly minResponseTimeoutMs: number
  private retryTimer: ReturnType<typeof setTimeout> | undefined
  private checkTimer: ReturnType<typeof setInterval> | undefined
  private lastReceivedAt = 0
  /** When the wait for the next response began, or 0 if none is expected. */
  private waitingSince = 0

  constructor(
    private readonly transport: Transport,
    private readonly handlers: ConnectionHandlers,
    private readonly purpose: 'chat' | 'files' = 'chat',
  ) {
    this.minResponseTimeoutMs = purpose === 'chat' ? 4_000 : maxResponseTimeoutMs
    this.responseTimeoutMs = this.minResponseTimeoutMs
  }

  get isReady() {
    return this.readyGate.isOpen
  }

  /** Offline or logged out. */
  get isUnavailable() {
    return this.hasFailedToConnect || !this.account
  }

  /** The user's id, or '' until the login has succeeded. */
  get userID() {
    return this.account && this.session && !this.finishLogin ? this.account.userID : ''
  }

  /** Fails after a timeout, but the login goes on in the background until the service can be reached. */
  login(userID: string, userSig: string): Promise<ChatResponse> {
    if (userID !== this.lastUserID) this.logout()
    this.lastUserID = userID
    this.closeLink()
    this.finishLogin?.(notLoggedIn())
    this.account = { userID, userSig }
    return new Promise((resolve) => {
      const timer = setTimeout(() => this.finishLogin?.(disconnectedFailure()), defaultTimeoutMs)
      this.finishLogin = (response) => {
        clearTimeout(timer)
        this.finishLogin = null
        resolve(response)
      }
      this.open()
    })
  }

  logout() {
    if (this.isReady) this.send({ leave: true })
    this.account = null
    this.closeLink()
    this.finishLogin?.(notLoggedIn())
    this.endSession()
  }

  /** Logs out. Returns another connection, which delivers one last call as soon as the service can be reached. */
  logoutWith<Name extends keyof ServiceCalls>(call: Name, values: Parameters<ServiceCalls[Name]>): Connection {
    const logoutConnection = new Connection(this.transport, noopHandlers)
    // Without a session this would be a new login, which logs out the user's other device.
    if (this.account && this.session) void logoutConnection.deliverLastCall(this, call, values)
    this.logout()
    return logoutConnection
  }

  /** Disconnects until `resume()`. Neither `wake()` nor `login()` reconnects before that. */
  pause() {
    this.isPaused = true
    this.closeLink()
  }

  resume() {
    this.isPaused = false
    this.wake(false)
  }

  /** By default, a call survives a short disconnect, and fails after a timeout. */
  call<Name extends keyof ServiceCalls>(
    call: Name,
    values: Parameters<ServiceCalls[Name]>,
    options: CallOptions = {},
  ): Promise<ChatResponse<ReturnType<ServiceCalls[Name]>>> {
    if (!this.account && !this.session) return Promise.resolve(notLoggedIn())
    if (options.failsOnDisconnect && !this.isReady) return Promise.resolve(disconnectedFailure())
    const id = ++this.lastCallID
    return new Promise((resolve) => {
      const failWithTimeout = () => pendingCall.settle(failure(ChatCode.timeout, '请求超时，请检查网络'))
      const timer = options.failsOnDisconnect ? undefined : setTimeout(failWithTimeout, options.timeoutMs ?? defaultTimeoutMs)
      const pendingCall: PendingCall = {
        ...options,
        id,
        call,
        values,
        settle: (response) => {
          clearTimeout(timer)
          this.pendingCalls.delete(pendingCall.id)
          resolve(response)
        },
      }
      this.pendingCalls.set(id, pendingCall)
      if (this.isReady) this.sendCall(pendingCall)
      else this.reconnectNow()
    })
  }

  /** Reconnects at once, and retries more often for a while, because a caller is waiting. */
  reconnectNow() {
    const isUrgent = Date.now() < this.urgentUntil
    this.urgentUntil = Date.now() + defaultTimeoutMs
    if (!isUrgent && this.account && !this.link) this.openAfter(0)
  }

  /** Resolves to a failure after reconnecting or a timeout, so that the caller shows its loading state until then. */
  async failAfterReconnect<T>(): Promise<ChatResponse<T>> {
    this.reconnectNow()
    await Promise.race([this.readyGate.opened, wait(defaultTimeoutMs)])
    return notLoggedIn()
  }

  /** Checks the connection. After a change of network it is replaced, because it is dead even if it seems open. */
  wake(isNewNetwork: boolean) {
    if (!this.account) return
    this.failedAttempts = 0
    if (this.isReady && !isNewNetwork) return void this.requestServerTime()
    this.closeLink()
    this.open()
  }

  private async deliverLastCall<Name extends keyof ServiceCalls>(
    { account, session }: Connection,
    call: Name,
    values: Parameters<ServiceCalls[Name]>,
  ) {
    this.account = account
    this.session = session
    this.open()
    do await this.readyGate.opened
    while (!isFromService(await this.call(call, values, { failsOnDisconnect: true })))
    this.logout()
  }

  private open() {
    clearTimeout(this.retryTimer)
    if (this.isPaused) return
    this.handlers.connecting()
    this.waitingSince = Date.now()
    const link = this.transport({
      opened: () => {
        if (this.link !== link) return
        const resumedSession = this.session ? { session: this.session.id, seen: this.session.seen } : {}
        this.send({ knock: { ...this.account!, ...resumedSession, purpose: this.purpose } })
      },
      received: (packet) => {
        if (this.link === link) this.receive(decodeFrame(packet))
      },
      closed: () => {
        if (this.link === link) this.reconnectLater()
      },
    })
    this.link = link
    clearInterval(this.checkTimer)
    this.checkTimer = setInterval(() => this.checkConnection(), checkIntervalMs)
  }

  private closeLink() {
    clearTimeout(this.retryTimer)
    clearInterval(this.checkTimer)
    const link = this.link
    this.link = null
    this.readyGate.close()
    link?.close()
    this.failCalls(({ failsOnDisconnect }) => failsOnDisconnect)
  }

  private reconnectLater() {
    const wasReady = this.isReady
    this.closeLink()
    if (!wasReady) {
      this.hasFailedToConnect = true
      this.failCalls(({ failsOffline }) => failsOffline)
      this.handlers.connectFailed(ChatCode.disconnected, disconnectedFailure().desc)
    }
    const isUrgent = this.pendingCalls.size > 0 || Date.now() < this.urgentUntil
    const delayMs = Math.min(isUrgent ? maxUrgentRetryDelayMs : maxRetryDelayMs, 300 * 2 ** this.failedAttempts++)
    this.openAfter(delayMs * (0.8 + Math.random() * 0.4))
  }

  private failCalls(shouldFail: (call: PendingCall) => boolean | undefined) {
    for (const pendingCall of [...this.pendingCalls.values()]) if (shouldFail(pendingCall)) pendingCall.settle(disconnectedFailure())
  }

  private openAfter(ms: number) {
    clearTimeout(this.retryTimer)
    this.retryTimer = setTimeout(() => this.open(), ms)
  }

  private endSession() {
    this.session = null
    for (const { settle } of [...this.pendingCalls.values()]) settle(notLoggedIn())
  }

  private receive(frame: ServiceFrame) {
    this.lastReceivedAt = Date.now()
    const responseMs = this.lastReceivedAt - this.waitingSince
    // A response later than the timeout doesn't show a slow network: the page was suspended meanwhile.
    const isMeasured = this.waitingSince > 0 && responseMs <= this.responseTimeoutMs
    if ('event' in frame) this.handleEvent(frame)
    else if ('id' in frame) this.pendingCalls.get(frame.id)?.settle({ code: frame.code, desc: frame.desc, data: frame.data })
    else if ('welcome' in frame) this.handleWelcome(frame.welcome)
    else this.handleRefusal(frame.refused.code, frame.refused.desc)
    this.waitingSince = this.pendingCalls.size ? this.lastReceivedAt : 0
    // Don't shorten the timeout while another response is pending, because that one may be larger.
    const minMs = this.waitingSince ? this.responseTimeoutMs : this.minResponseTimeoutMs
    if (isMeasured) this.responseTimeoutMs = Math.min(Math.max(minMs, 2 * responseMs), maxResponseTimeoutMs)
  }

  private handleEvent(frame: EventFrame) {
    if (frame.event <= this.session!.seen) return
    this.session!.seen = frame.event
    this.handlers.event(frame)
  }

  private handleWelcome({ session, resumed, self }: { session: string; resumed: boolean; self: User }) {
    if (!resumed) this.session = { id: session, seen: 0 }
    this.hasFailedToConnect = false
    this.failedAttempts = this.urgentUntil = 0
    for (const pendingCall of [...this.pendingCalls.values()]) this.repeatCall(pendingCall)
    this.readyGate.open()
    this.finishLogin?.(success(undefined))
    this.handlers.connected(self, resumed)
    void this.requestServerTime()
  }

  /** After a signature error the session and its pending calls are kept for a login with a renewed signature. */
  private handleRefusal(code: number, desc: string) {
    const canLogInAgain = code === ChatCode.signatureExpired || code === ChatCode.signatureWrong
    this.account = null
    this.closeLink()
    if (!canLogInAgain) this.endSession()
    if (this.finishLogin) this.finishLogin(failure(code, desc))
    else this.handlers.ended(code, desc)
  }

  /** The service would repeat its first response, even if events have changed the data since. So data is requested anew. */
  private repeatCall(pendingCall: PendingCall) {
    if (isReading(pendingCall)) {
      this.pendingCalls.delete(pendingCall.id)
      pendingCall.id = ++this.lastCallID
      this.pendingCalls.set(pendingCall.id, pendingCall)
    }
    this.sendCall(pendingCall)
  }

  private sendCall({ id, call, values }: Call) {
    const [oldestID = id] = this.pendingCalls.keys()
    this.waitingSince ||= Date.now()
    this.send({ id, call, values, seen: this.session!.seen, settled: oldestID })
  }

  private send(frame: AppFrame) {
    this.link!.send(encodeFrame(frame))
  }

  /** Finds a dead connection that was never closed. After a long silence, a ping must get a response. */
  private checkConnection() {
    const now = Date.now()
    if (this.waitingSince) {
      if (now - this.waitingSince > this.responseTimeoutMs) this.handleTimeout()
    } else if (now - this.lastReceivedAt > maxIdleMs) void this.requestServerTime()
  }

  private handleTimeout() {
    this.responseTimeoutMs = Math.min(2 * this.responseTimeoutMs, maxResponseTimeoutMs)
    this.reconnectLater()
  }

  /** Updates the server clock. The call also checks the connection. */
  private async requestServerTime() {
    const requestedAt = Date.now()
    const { data } = await this.call('getServerTime', [])
    if (data) serverClock.set(data, requestedAt)
  }
}
