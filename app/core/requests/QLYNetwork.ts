import { when } from 'mobx'
import { HttpFailure, http, type StreamHandlers } from '../../platform/http'
import { wait, watchStandstill } from '../../platform/wait'
import { readForRecords, writeJson } from '../../records/json'
import { type Kind, plain } from '../../records/mapping'
import { presentLogin } from '../account/presentLogin'
import { StorageManager } from '../account/StorageManager'
import { CheckVersionUpdate, LoginInvalid } from '../events'
import { loading } from '../pages/loading'
import { isFirstPictureThere } from '../running/firstPicture'
import { appHeaders } from './appHeaders'
import { BaseResponse } from './BaseResponse'
import { domains } from './domains'
import { failureText } from './failureText'
import { answersWithDataOnly, answersWithoutEnvelope } from './pathsOfTheirOwn'
import { requestIds } from './requestIds'

export interface RequestOptions {
  /** "get" when left out. */
  method?: 'get' | 'post' | 'put' | 'delete'
  /** The body: a value that is sent as JSON, or a form. */
  params?: unknown
  queryParams?: Record<string, unknown>
  onFail?: (text: string, code: number) => void
  onSendProgress?: (sent: number, total: number) => void
  /** It changes something: never sent a second time by itself, and known again when the user does so. */
  once?: boolean
  /** What it is for, where the same request can do and undo: "on" or "off". */
  meaning?: string
  /** What it changes, where other requests change that too: after one of those, the same request is sent as a new one. */
  about?: string
  /** Finds out whether what was to be changed is, where the answer got lost. */
  hasHappened?: () => Promise<boolean>
  /** A shop path is answered in the common envelope. */
  home?: boolean
  /** An upload to outside storage: only its status counts. */
  ossReq?: boolean
  signal?: AbortSignal
  /** Whose work it is: that of the present login when left out. Once that has ended, it is neither sent nor answered. */
  login?: AbortSignal
}

const noCode = -1
const loginLostCodes = [-2, 401]
const retriedStatuses = [408, 429, 440, 460, 499, 500, 502, 503, 504, 520, 521, 522, 523, 524, 525, 527, 598, 599]
const statusesOfAWorkingDomain = [400, 401, 403, 404, 413]
const retryAfterMs = 1000
/** Time for several pages, one after the other, but not for a second try on a line that swallows everything. */
const lookUpWithinMs = 15_000

/**
 * Sends every request to the back end. It never rejects: each one ends in a response. `onFail` hears of a failure too, except
 * of a cancelled request and an answer without the common envelope. Nobody hears of a request whose login has ended.
 */
async function request<T>(kind: Kind<T>, path: string, options: RequestOptions = {}): Promise<BaseResponse<T>> {
  const sender = presentLogin()
  const { hasHappened, onFail, ossReq, login = sender } = options
  if (!isFirstPictureThere.get()) await when(() => isFirstPictureThere.get())
  if (login.aborted) return new BaseResponse<T>()
  const requestId = options.once ? idOf(path, options) : undefined
  // Whom it may name the user to is decided once: a newer list of addresses may leave out the one that it began with.
  const headers: Record<string, string> = !ossReq && domains.isOwn(fullAddress(path)) ? appHeaders() : {}
  const fail = (response: BaseResponse<T>, text: string) => {
    onFail?.(text, response.code ?? noCode)
    return response
  }

  let text: string
  try {
    text = await transfer(path, { ...options, requestId, headers, signal: endOf(options, login) })
  } catch (reason) {
    const failure = reason as HttpFailure
    const isLost = mayHaveArrived(failure)
    const isDone = hasHappened && isLost && !login.aborted && (await Promise.race([hasHappened(), patienceEnds()]))
    if (login.aborted) return new BaseResponse<T>()
    if (isDone) {
      requestIds.settle(requestId!)
      return new BaseResponse<T>({ code: 200 })
    }
    const response = new BaseResponse<T>({ msg: failureText(failure), isLost })
    return failure.kind === 'cancelled' ? response : fail(response, response.msg!)
  }
  if (login.aborted) return new BaseResponse<T>()
  if (requestId) requestIds.settle(requestId)
  if (ossReq) return new BaseResponse<T>({ ossSuccess: true })

  let response: BaseResponse<T>
  try {
    response = read(kind, path, text, options)
  } catch {
    return fail(new BaseResponse<T>({ msg: '数据解析异常' }), '数据解析异常')
  }
  const isLoginLost = Boolean(headers.token) && loginLostCodes.includes(response.code ?? 0)
  if (isLoginLost && !sender.aborted) LoginInvalid.fire(response.msg)
  if (response.body !== null || response.succeeded) return response
  return fail(response, isLoginLost ? '请登录' : response.msg || '未知错误')
}

/** What changes something is left to arrive. All else is of no use to anybody once the login has ended. */
const endOf = ({ once, signal }: RequestOptions, login: AbortSignal) => (once ? signal : AbortSignal.any([signal ?? login, login]))

const idOf = (path: string, { method, queryParams, params, meaning, about }: RequestOptions) =>
  requestIds.of([StorageManager.userLoginEntity?.userId, method, path, queryParams, params], meaning, about)

/** The back end may have done its work, and only the answer was lost. */
const mayHaveArrived = ({ kind, answer }: HttpFailure) => (kind === 'badResponse' ? answer!.status >= 500 : kind !== 'cancelled')

const patienceEnds = () => new Promise<false>((resolve) => watchStandstill(lookUpWithinMs, () => resolve(false)))

function read<T>(kind: Kind<T>, path: string, text: string, { home }: RequestOptions): BaseResponse<T> {
  const json = readForRecords(text) as Record<string, any> | null
  if (json?.forceUpdate === true && !path.includes('/publicApi/sys/checkVersion')) CheckVersionUpdate.fire('compelUpdate')
  const { code = null, data = null } = json ?? {}
  const msg = typeof json?.msg === 'string' ? json.msg : null
  // A shop answer without a code of its own has the request's status.
  if (answersWithoutEnvelope(path) && !home) return new BaseResponse<T>({ code: code ?? 200, msg, body: plain(json) })
  if (answersWithDataOnly(path)) {
    const result = plain(data) as T
    return new BaseResponse<T>({ code, msg, result: isRefusal(code, result) ? null : result, hasDataOnly: true })
  }
  return BaseResponse.fromJson(kind, json)
}

/** Where the data counts and not the code, a refusal still shows: it has another code and brings nothing. */
function isRefusal(code: number | null, data: unknown) {
  const isEmpty = !data || (typeof data === 'object' && Object.keys(data).length === 0)
  return isEmpty && code !== null && code !== 200
}

/** Names its sender also when it goes out again: somebody else may be logged in by then. */
interface Signed extends RequestOptions {
  headers: Record<string, string>
  requestId?: string
}

/** Sends, and sends again where that can help: once more after a moment, then to another domain. */
async function transfer(path: string, options: Signed): Promise<string> {
  const { baseUrl } = domains
  const isSentOnce = options.once || options.ossReq
  try {
    return await (isSentOnce ? send(baseUrl, path, options) : sendTwice(baseUrl, path, options))
  } catch (failure) {
    const moving = findsOtherDomain(failure as HttpFailure, baseUrl, path)
    if (isSentOnce || !(await moving)) throw failure
    return send(domains.baseUrl, path, options)
  }
}

async function sendTwice(baseUrl: string, path: string, options: Signed): Promise<string> {
  try {
    return await send(baseUrl, path, options)
  } catch (failure) {
    if (!isWorthRetrying(failure as HttpFailure)) throw failure
  }
  await wait(retryAfterMs)
  return send(baseUrl, path, options)
}

function isWorthRetrying({ kind, answer }: HttpFailure) {
  return kind === 'badResponse' ? retriedStatuses.includes(answer!.status) : kind !== 'cancelled'
}

async function findsOtherDomain(failure: HttpFailure, baseUrl: string, path: string): Promise<boolean> {
  if (!(await blamesDomain(failure, baseUrl, path))) return false
  await domains.fail(baseUrl)
  return domains.baseUrl !== baseUrl
}

/**
 * A browser can't tell a server that thinks for long from one that is gone, nor does one page in place of an answer tell whether
 * the others are well: then the domain itself is asked.
 */
async function blamesDomain({ kind, answer }: HttpFailure, baseUrl: string, path: string): Promise<boolean> {
  if (isFullAddress(path) || kind === 'cancelled') return false
  if (answer && answer.status >= 300) return !statusesOfAWorkingDomain.includes(answer.status)
  return kind === 'connectionError' || !(await domains.answers(baseUrl))
}

const isFullAddress = (path: string) => /^https?:\/\//.test(path)
const fullAddress = (path: string, baseUrl = domains.baseUrl) => (isFullAddress(path) ? path : baseUrl + path)

async function send(baseUrl: string, path: string, options: Signed): Promise<string> {
  const { method = 'get', params, queryParams, requestId, headers, signal } = options
  const isForm = params instanceof FormData
  const { status, text } = await http.send({
    method: method.toUpperCase(),
    url: fullAddress(path, baseUrl),
    query: { ...queryParams, requestId },
    headers: { ...(isForm ? {} : { 'Content-Type': 'application/json;charset=UTF-8' }), ...headers },
    body: isForm || params === undefined ? params : writeJson(params),
    onSendProgress: options.onSendProgress ?? (isForm ? loading.followUpload : undefined),
    signal,
  })
  const isPage = !options.ossReq && /^\s*</.test(text)
  if (status !== 200 || isPage) throw new HttpFailure('badResponse', { status, text })
  return text
}

/**
 * Posts, and hands over the answer piece by piece as it arrives. It goes out once: where the domain has failed, the next one goes to
 * another.
 */
function stream(path: string, request: Omit<Parameters<typeof http.stream>[0], 'url'>, { error, ...handlers }: StreamHandlers) {
  const { baseUrl } = domains
  const failed = (failure: HttpFailure) => {
    void findsOtherDomain(failure, baseUrl, path)
    error(failure)
  }
  return http.stream({ ...request, url: baseUrl + path }, { ...handlers, error: failed })
}

export const QLYNetwork = { request, stream }
