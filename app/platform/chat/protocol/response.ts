/** The result of every operation. After a failure `data` is null, except for a message that could not be sent. */
export interface ChatResponse<T = void> {
  /** 0 means success. */
  code: number
  desc: string
  data: T | null
}

export const ChatCode = {
  success: 0,
  noFile: -5,
  timeout: 6012,
  notLoggedIn: 6014,
  wrongValues: 6017,
  signatureWrong: 6206,
  kickedOffline: 6208,
  noSuchMessage: 6223,
  disconnected: 9508,
  notMember: 10007,
  notAllowed: 10004,
  noSuchGroup: 10010,
  groupGone: 10015,
  muted: 10017,
  noSuchApplication: 10018,
  noSuchUser: 20003,
  blackListed: 20007,
  tooLateToRevoke: 20016,
  signatureExpired: 70001,
  textRefused: 80001,
  textRefusedByReview: 80002,
} as const

/** A failure with a code, which `toChatResponse()` turns into a `ChatResponse`. */
export class ChatError extends Error {
  constructor(
    readonly code: number,
    readonly desc: string,
  ) {
    super(desc)
  }
}

export const success = <T>(data: T): ChatResponse<T> => ({ code: ChatCode.success, desc: '', data })
export const failure = <T>(code: number, desc: string, data: T | null = null): ChatResponse<T> => ({ code, desc, data })
export const notLoggedIn = <T>(data: T | null = null) => failure(ChatCode.notLoggedIn, '尚未登录聊天服务', data)

/** Returns the result of `work`, or a failure if it throws a `ChatError`. */
export async function toChatResponse<T>(work: () => T | Promise<T>): Promise<ChatResponse<T>> {
  try {
    return success(await work())
  } catch (error) {
    if (error instanceof ChatError) return failure(error.code, error.desc)
    throw error
  }
}

/** Returns the data of a successful response, otherwise throws a `ChatError`. */
export function dataOrThrow<T>({ code, desc, data }: ChatResponse<T>): T {
  if (code !== ChatCode.success) throw new ChatError(code, desc)
  return data as T
}

const unreachableCodes: number[] = [ChatCode.timeout, ChatCode.disconnected, ChatCode.notLoggedIn]

/** Whether the service itself has responded, even if with an error. */
export const isFromService = ({ code }: ChatResponse<unknown>) => !unreachableCodes.includes(code)
