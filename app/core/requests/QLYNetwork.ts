import { when } from 'mobx'
import { HttpError, http, type StreamHandlers } from '../../platform/http'
import { startIdleTimeout, wait } from '../../platform/wait'
import { readForRecords, writeJson } from '../../records/json'
import { plain, type Schema } from '../../records/mapping'
import { loginSignal } from '../account/loginSignal'
import { StorageManager } from '../account/StorageManager'
import { CheckVersionUpdate, LoginInvalid } from '../events'
import { loading } from '../pages/loading'
import { isFirstPageDrawn } from '../running/isFirstPageDrawn'
import { appHeaders } from './appHeaders'
import { BaseResponse } from './BaseResponse'
import { domains } from './domains'
import { requestFailureText } from './requestFailureText'
import { requestIds } from './requestIds'
import { hasBareResponse, hasDataOnlyResponse } from './responseFormats'

export interface RequestOptions {
  /** Default: "get". */
  method?: 'get' | 'post' | 'put' | 'delete'
  /** What is sent: the body, as JSON or a form. For `getRequest`, the query. */
  params?: unknown
  queryParams?: Record<string, unknown>
  onFail?: (text: string, code: number) => void
  onSendProgress?: (sent: number, total: number) => void
  /**
   * For requests that change something: never retried automatically. If the response is lost and the user repeats the request, it
   * keeps its request id.
   */
  isChange?: boolean
  /** Tells apart requests with the same parameters but different effects, such as "on" and "off" for a toggle. */
  meaning?: string
  /**
   * What the request changes, such as "cart 5". If a later request has changed the same thing, repeating this request counts as a
   * new change: it gets a new id, so that the back end executes it again.
   */
  subject?: string
  /** Checks whether the change was made. Called if the response is lost. */
  hasHappened?: () => Promise<boolean>
  /** For shop paths: reads `code`, `msg` and `data` from the response, as for other paths, instead of returning the whole body. */
  home?: boolean
  /** An upload to external storage, where only the HTTP status matters. */
  ossReq?: boolean
  signal?: AbortSignal
  /** The login that the request belongs to, by default the current one. Once it has ended, nothing is sent or reported. */
  login?: AbortSignal
}

const noCode = -1
const loginLostCodes = [-2, 401]
const retriedStatuses = [408, 429, 440, 460, 499, 500, 502, 503, 504, 520, 521, 522, 523, 524, 525, 527, 598, 599]
const statusesOfAWorkingDomain = [400, 401, 403, 404, 413]
const retryAfterMs = 1000
/** Time limit of `hasHappened`: enough to read several pages, but not to retry a request that has timed out. */
const lookUpTimeoutMs = 15_000

/**
 * Sends a request to the back end. Never rejects. `onFail` is called on failure, except for cancelled requests, requests whose
 * login has ended, and error codes from paths with a bare response (`hasBareResponse`).
 */
async function request<T>(schema: Schema<T>, path: string, options: RequestOptions = {}): Promise<BaseResponse<T>> {
  const currentLogin = loginSignal()
  const { hasHappened, onFail, ossReq, login = currentLogin } = options
  if (!isFirstPageDrawn.get()) await when(() => isFirstPageDrawn.get())
  if (login.aborted) return new BaseResponse<T>()
  const requestId = options.isChange ? idOf(path, options) : undefined
  // Created once for all attempts. A retry would get no headers if a new domain list no longer contains this host.
  const headers: Record<string, string> = !ossReq && domains.isCompanyUrl(fullAddress(path)) ? appHeaders() : {}
  const fail = (failedResponse: BaseResponse<T>, message: string) => {
    onFail?.(message, failedResponse.code ?? noCode)
    return failedResponse
  }

  let text: string
  try {
    text = await sendWithFallback(path, { ...options, requestId, headers, signal: signalOf(options, login) })
  } catch (reason) {
    const failure = reason as HttpError
    const isLost = mayHaveArrived(failure)
    const isDone = hasHappened && isLost && !login.aborted && (await Promise.race([hasHappened(), waitForLookUpTimeout()]))
    if (login.aborted) return new BaseResponse<T>()
    if (isDone) {
      requestIds.markCompleted(requestId!)
      return new BaseResponse<T>({ code: 200 })
    }
    const failedResponse = new BaseResponse<T>({ msg: requestFailureText(failure), isLost })
    return failure.kind === 'cancelled' ? failedResponse : fail(failedResponse, failedResponse.msg!)
  }
  if (login.aborted) return new BaseResponse<T>()
  if (requestId) requestIds.markCompleted(requestId)
  if (ossReq) return new BaseResponse<T>({ ossSuccess: true })

  let response: BaseResponse<T>
  try {
    response = parseResponse(schema, path, text, options)
  } catch {
    return fail(new BaseResponse<T>({ msg: '数据解析异常' }), '数据解析异常')
  }
  const isLoginLost = Boolean(headers.token) && loginLostCodes.includes(response.code ?? 0)
  if (isLoginLost && !currentLogin.aborted) LoginInvalid.fire(response.msg)
  if (response.body !== null || response.succeeded) return response
  return fail(response, isLoginLost ? '请登录' : response.msg || '未知错误')
}

/** The end of the login cancels reads, but not changes. */
const signalOf = ({ isChange, signal }: RequestOptions, login: AbortSignal) =>
  isChange ? signal : AbortSignal.any([signal ?? login, login])

const idOf = (path: string, { method, queryParams, params, meaning, subject }: RequestOptions) =>
  requestIds.of([StorageManager.userLoginEntity?.userId, method, path, queryParams, params], meaning, subject)

/** Whether the back end may have processed the request although no valid response came. */
const mayHaveArrived = ({ kind, response }: HttpError) => (kind === 'badResponse' ? response!.status >= 500 : kind !== 'cancelled')

const waitForLookUpTimeout = () => new Promise<false>((resolve) => startIdleTimeout(lookUpTimeoutMs, () => resolve(false)))

function parseResponse<T>(schema: Schema<T>, path: string, text: string, { home }: RequestOptions): BaseResponse<T> {
  const json = readForRecords(text) as Record<string, any> | null
  if (json?.forceUpdate === true && !path.includes('/publicApi/sys/checkVersion')) CheckVersionUpdate.fire('compelUpdate')
  const { code = null, data = null } = json ?? {}
  const msg = typeof json?.msg === 'string' ? json.msg : null
  // The HTTP status was 200, so a shop response without a code is a success.
  if (hasBareResponse(path) && !home) return new BaseResponse<T>({ code: code ?? 200, msg, body: plain(json) })
  if (hasDataOnlyResponse(path)) {
    const result = plain(data) as T
    return new BaseResponse<T>({ code, msg, result: isRefusal(code, result) ? null : result, hasDataOnly: true })
  }
  return BaseResponse.fromJson(schema, json)
}

/** On paths where any data means success, an error code without data is a failure. */
function isRefusal(code: number | null, data: unknown) {
  const isEmpty = !data || (typeof data === 'object' && Object.keys(data).length === 0)
  return isEmpty && code !== null && code !== 200
}

interface SignedOptions extends RequestOptions {
  headers: Record<string, string>
  requestId?: string
}

/** Sends a request. A failed read is retried once after a delay, and on another domain if this one is down. */
async function sendWithFallback(path: string, options: SignedOptions): Promise<string> {
  const { baseUrl } = domains
  const isSentOnce = options.isChange || options.ossReq
  try {
    return await (isSentOnce ? send(baseUrl, path, options) : sendWithRetry(baseUrl, path, options))
  } catch (failure) {
    const domainSwitch = switchDomain(failure as HttpError, baseUrl, path)
    if (isSentOnce || !(await domainSwitch)) throw failure
    return send(domains.baseUrl, path, options)
  }
}

async function sendWithRetry(baseUrl: string, path: string, options: SignedOptions): Promise<string> {
  try {
    return await send(baseUrl, path, options)
  } catch (failure) {
    if (!isWorthRetrying(failure as HttpError)) throw failure
  }
  await wait(retryAfterMs)
  return send(baseUrl, path, options)
}

function isWorthRetrying({ kind, response }: HttpError) {
  return kind === 'badResponse' ? retriedStatuses.includes(response!.status) : kind !== 'cancelled'
}

async function switchDomain(failure: HttpError, baseUrl: string, path: string): Promise<boolean> {
  if (!(await isDomainDown(failure, baseUrl, path))) return false
  await domains.reportFailure(baseUrl)
  return domains.baseUrl !== baseUrl
}

/**
 * Whether the domain is down. After a timeout, or a web page instead of a response, only another request to the domain can tell.
 */
async function isDomainDown({ kind, response }: HttpError, baseUrl: string, path: string): Promise<boolean> {
  if (isFullAddress(path) || kind === 'cancelled') return false
  if (response && response.status >= 300) return !statusesOfAWorkingDomain.includes(response.status)
  return kind === 'connectionError' || !(await domains.isBackEndAt(baseUrl))
}

const isFullAddress = (path: string) => /^https?:\/\//.test(path)
const fullAddress = (path: string, baseUrl = domains.baseUrl) => (isFullAddress(path) ? path : baseUrl + path)

async function send(baseUrl: string, path: string, options: SignedOptions): Promise<string> {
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
  const isWebPage = !options.ossReq && /^\s*</.test(text)
  if (status !== 200 || isWebPage) throw new HttpError('badResponse', { status, text })
  return text
}

/** Posts a request and streams the response. It is never retried. If the domain is down, later requests use another one. */
function stream(path: string, options: Omit<Parameters<typeof http.stream>[0], 'url'>, { error, ...handlers }: StreamHandlers) {
  const { baseUrl } = domains
  const handleFailure = (failure: HttpError) => {
    void switchDomain(failure, baseUrl, path)
    error(failure)
  }
  return http.stream({ ...options, url: baseUrl + path }, { ...handlers, error: handleFailure })
}

export const QLYNetwork = { request, stream }
